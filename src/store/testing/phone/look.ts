/** What the phone shows, without details that differ between phones. */
import { formatDateId } from '#/domain/dates'
import type { Routine } from '#/domain/routines/routine'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { isInWeek } from '#/store/week/dates'
import { isWeekConfirmed } from '#/store/week/sync-state'
import { findVersion, getState, heldOrder } from './held'

const stateOf = ({ finishDate, vacationStartDate }: Routine) => {
  if (finishDate) return 'over'
  return vacationStartDate ? 'paused' : 'running'
}

/** A text is a list of its lines. */
const linesOf = (text: string) => (text === '' ? [] : text.split('\n'))

function lookAtHabits() {
  const { routine, routineRecord, routineGroupOwnerTemplate, home } = getState()
  const values: Record<string, unknown> = {}
  const lists: Record<string, string[]> = {}
  for (const found of routine.routines) {
    const { id } = found
    const { title, occasion, isSecret } = findVersion(id, home.selectedDate) ?? {}
    values[id] = stateOf(found)
    Object.assign(values, { [`${id} title`]: title, [`${id} occasion`]: occasion })
    values[`${id} is secret`] = isSecret
    for (const { date, status, longMemo } of (routineRecord.routineRecords[id] ??
      []) as RoutineRecord[]) {
      values[`${id} on ${formatDateId(date)}`] = status
      lists[`note of ${id} on ${formatDateId(date)}`] = linesOf(longMemo)
    }
  }
  for (const versions of Object.values(routineGroupOwnerTemplate.routineGroupOwnerTemplates))
    for (const [id, seconds] of Object.entries(versions.at(-1)?.timerInfo ?? {}))
      values[`timer of ${id}`] = seconds
  return { values, lists }
}

function lookAtTheRest() {
  const { todo, todoOrder, goal, dailyRetrospect, trafficLight, home, user } = getState()
  const values: Record<string, unknown> = {}
  const lists: Record<string, string[]> = {
    'order of to-dos': todoOrder.selectedTodoOrderTemplate.orderedIds,
    questions: dailyRetrospect.dailyRetrospectTemplate?.items.map(({ label }) => label) ?? [],
    blocked: user.profile?.blockedUserUids ?? [],
  }
  for (const { date, light } of trafficLight.trafficLights.filter(isInWeek(home)))
    values[`light of ${formatDateId(date)}`] = light
  for (const { id, status, longMemo } of todo.todos) {
    values[id] = status
    lists[`note of ${id}`] = linesOf(longMemo)
  }
  for (const { title, routines } of goal.goals) lists[`goal ${title}`] = routines
  for (const { id, items } of dailyRetrospect.rawDailyRetrospects ?? [])
    for (const { label, contents } of items) lists[`${label} on ${id}`] = linesOf(contents)
  values['first day'] = user.profile?.startedAt && formatDateId(user.profile.startedAt)
  Object.assign(values, { introduction: user.profile?.introduction, job: user.profile?.job })
  values['pinned goals'] = goal.goals.filter(({ isSelected }) => isSelected).length
  values['counted diaries'] = user.profile?.accRetrospectSuccessCount
  return { values, lists }
}

export const look = () => {
  const [habits, rest] = [lookAtHabits(), lookAtTheRest()]
  return {
    isLoaded: isWeekConfirmed(getState()),
    /** The stored order of habits and groups. `rows` is what Home shows. */
    order: heldOrder(),
    rows: getState().home.homeTableData.dataIdList,
    /** Single values, by the name that a failed test prints. */
    values: { ...habits.values, ...rest.values },
    /** Lists, and texts as lists of lines. */
    lists: { ...habits.lists, ...rest.lists },
  }
}

export type Shown = ReturnType<typeof look>
