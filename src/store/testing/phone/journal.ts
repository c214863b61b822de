/** Commands for goals, the diary's questions and the profile. */
import { core } from '#/data/core'
import type { DailyRetrospectTemplateItem } from '#/domain/diary/daily-retrospect'
import { Goal } from '#/domain/routines/goal'
import { changeProfile, setBlocked } from '#/store/change-profile'
import { editDiary } from '#/store/edit-diary'
import { editGoal } from '#/store/edit-goal'
import { dailyRetrospectTemplateFetched } from '#/store/slices/daily-retrospect'
import { getState, held } from './held'

const findGoal = (title: string) => getState().goal.goals.find(goal => goal.title === title)

function editQuestions(
  change: (items: DailyRetrospectTemplateItem[]) => DailyRetrospectTemplateItem[],
) {
  const before = getState().dailyRetrospect.dailyRetrospectTemplate
  const items = before && change(before.items)
  if (!before || items?.length === before.items.length) return false
  const after = before.copyWith({ items: items! })
  held.store.dispatch(dailyRetrospectTemplateFetched(after))
  void core.dailyRetrospectTemplate.edit({ before, after })
  return true
}

export const journalCommands = {
  addGoal(title: string) {
    const now = new Date()
    const { userUid } = held
    void core.goal.set(new Goal({ userUid, title, createdAt: now, updatedAt: now }))
    return true
  },
  addToGoal(title: string, habit: string) {
    const goal = findGoal(title)
    if (goal) editGoal(held.store, goal.id, { routines: [...goal.routines, habit] })
    return Boolean(goal)
  },
  pinGoal(title: string) {
    const goal = findGoal(title)
    if (goal) editGoal(held.store, goal.id, { isSelected: true })
    return Boolean(goal)
  },
  addQuestion: (label: string) => editQuestions(items => [...items, { label, enabled: true }]),
  deleteQuestion: (label: string) =>
    editQuestions(items => items.filter(item => item.label !== label)),
  countDiary(date: Date) {
    const diary = getState().dailyRetrospect.rawDailyRetrospects?.find(one => +one.date === +date)
    if (!diary || diary.isAppliedInRetrospectCount) return false
    const after = diary.copyWith({ isAppliedInRetrospectCount: true, updatedAt: new Date() })
    void editDiary(held.store, { before: diary, after })
    return true
  },
  setProfile(changes: { introduction?: string; job?: string }) {
    changeProfile(held.store, changes)
    return true
  },
  /** Changes a field and immediately changes it back. */
  tryProfile(name: 'introduction' | 'job') {
    const former = getState().user.profile?.[name]
    for (const value of ['tried', former]) changeProfile(held.store, { [name]: value })
  },
  block: (uid: string) => setBlocked(held.store, uid, true),
}
