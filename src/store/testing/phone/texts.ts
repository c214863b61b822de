/** Commands for notes and diary answers. */
import type { DailyRetrospect } from '#/domain/diary/daily-retrospect'
import { editDiary } from '#/store/edit-diary'
import { routineRecordUpdated } from '#/store/slices/routine-record'
import { todoUpdated } from '#/store/slices/todo'
import { findDay, findDiary, findTodo, held } from './held'

export type Place =
  { habit: string; date: Date } | { todo: string } | { diary: Date; question: string }

/** The open forms, with the text that they opened with. */
const forms = new Map<string, string>()
const keyOf = (place: Place) => JSON.stringify(place)

const withAnswer = (diary: DailyRetrospect, question: string, contents: string) =>
  diary.copyWith({
    items: diary.items.map(item => (item.label === question ? { ...item, contents } : item)),
  })

function read(place: Place): string | undefined {
  if ('habit' in place) return findDay(place.habit, place.date)?.longMemo
  if ('todo' in place) return findTodo(place.todo)?.longMemo
  return findDiary(place.diary)?.items.find(({ label }) => label === place.question)?.contents
}

export const textCommands = {
  /** Opens the text's form if necessary. Undefined if there is no such text. */
  openText(place: Place) {
    const text = forms.get(keyOf(place)) ?? read(place)
    if (text !== undefined) forms.set(keyOf(place), text)
    return text
  },
  saveText(place: Place, after: string) {
    const before = forms.get(keyOf(place))
    forms.delete(keyOf(place))
    if (before === undefined || read(place) === undefined) return false
    const { store } = held
    if ('habit' in place) {
      const day = findDay(place.habit, place.date)!
      const [opened, record] = [before, after].map(longMemo => day.copyWith({ longMemo }))
      store.dispatch(routineRecordUpdated({ record: record!, before: opened }))
    } else if ('todo' in place) {
      const todo = findTodo(place.todo)!
      const [opened, next] = [before, after].map(longMemo => todo.copyWith({ longMemo }))
      store.dispatch(todoUpdated(next!, opened))
    } else {
      const diary = findDiary(place.diary)!
      const [opened, next] = [before, after].map(text => withAnswer(diary, place.question, text))
      const counted = { isAppliedInStatisticsRetrospectCount: true }
      void editDiary(store, { before: opened!, after: next!.copyWith(counted) })
    }
    return true
  },
}

export const closeForms = () => forms.clear()
