/*
 * Lets the to-dos of single days be reordered while the person moves between days and weeks. One
 * week is loaded at a time, chosen by the active date, and Home's selected day fills in until that
 * load is done. Reordered days are kept in a record by date id, apart from the loaded data, so a
 * change of week does not touch them. submitTodoOrders sends every edited day in one action.
 */
import { useState } from 'react'
import { areConfirmed } from '#/data/answers'
import { core } from '#/data/core'
import { addDays, formatDateId, getHomeWeekStartDate, parseDateId } from '#/domain/dates'
import type { TodoOrderTemplate } from '#/domain/home-table/order-template'
import { organizeTodoInfo } from '#/domain/home-table/organize'
import { OrganizeItemInfo } from '#/domain/home-table/organize-item'
import type { Todo } from '#/domain/home-table/todo'
import { DayOfTheWeek } from '#/domain/language'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { todoOrderChanged } from '#/store/slices/todo-order'
import { useLoad } from '#/ui/screen/use-load'

interface Week {
  todos: readonly Todo[]
  orders: readonly TodoOrderTemplate[]
  isConfirmed?: boolean
}

async function loadWeek(userUid: string, dateGte: Date): Promise<Week> {
  // Both ends count, so adding 6 covers seven days: a week from the 1st runs to the 7th.
  const week = { userUid, dateGte, dateLte: addDays(dateGte, 6) }
  const [todos, orders] = await Promise.all([
    core.todo.list(week),
    core.todoOrderTemplate.list(userUid, dateGte, week.dateLte),
  ])
  return { todos, orders, isConfirmed: areConfirmed([todos, orders]) }
}

/**
 * Picks one day out of the week by comparing date ids, so the time of day in a to-do's date plays
 * no part. A day without a stored order passes undefined as orderIds.
 */
function listDay({ todos, orders }: Week, day: Date): OrganizeItemInfo[] {
  const id = formatDateId(day)
  return organizeTodoInfo({
    orderIds: orders.find(order => order.id === id)?.orderedIds,
    items: todos
      .filter(({ date }) => formatDateId(date) === id)
      .map(todo => OrganizeItemInfo.fromTodo(todo, todo.date)),
  })
}

/** The to-dos of a week, by day. Edits are kept when the person changes the week. */
export function useOrganizeTodo() {
  const dispatch = useAppDispatch()
  const profile = useAppSelector(({ user }) => user.profile)
  const homeDay = useAppSelector(({ home }) => home.selectedDate)
  const homeTodos = useAppSelector(({ todo }) => todo.todos)
  const homeOrder = useAppSelector(({ todoOrder }) => todoOrder.selectedTodoOrderTemplate)
  // Home's day is only the starting point. Later changes of it do not move this selection.
  const [activeDate, setActiveDate] = useState(homeDay)
  const [edited, setEdited] = useState<
    Record<string, { before: string[]; items: OrganizeItemInfo[] }>
  >({})
  const userUid = profile?.userUid ?? ''
  // Days of one week share a start date and therefore a load key. With weeks starting on Sunday
  // the 1st, moving from the 4th to the 5th keeps the key, while the 8th gives a new one.
  const startDate = getHomeWeekStartDate(profile?.weekStartsOn ?? DayOfTheWeek.Sunday, activeDate)
  const week = useLoad(formatDateId(startDate), () => loadWeek(userUid, startDate))

  /** Home's selected day is available before the week has loaded. */
  function findWeek(day: Date): Week | undefined {
    // Home's order belongs to a single day, so its data may stand in for that day only. Any other
    // day stays undefined, which differs from an empty list.
    const isHomeDay = formatDateId(day) === homeOrder.id
    return week.value ?? (isHomeDay ? { todos: homeTodos, orders: [homeOrder] } : undefined)
  }

  /** Undefined until the day has loaded. */
  function getTodos(day: Date): OrganizeItemInfo[] | undefined {
    const known = findWeek(day)
    // An edited day is served from the record, even if its week has not loaded again.
    return edited[formatDateId(day)]?.items ?? (known && listDay(known, day))
  }

  function submitTodoOrders(): void {
    const days = Object.entries(edited).map(([day, { before, items }]) => ({
      date: parseDateId(day),
      before,
      after: items.map(({ id }) => id),
    }))
    dispatch(todoOrderChanged({ userUid, days }))
  }

  return {
    week,
    startDate,
    activeDate,
    setActiveDate,
    getTodos,
    submitTodoOrders,
    /** Selects the nearest day of the next or previous week. */
    changeWeek: (step: 1 | -1) => setActiveDate(addDays(startDate, step === 1 ? 7 : -1)),
    reorder(items: OrganizeItemInfo[]): void {
      const day = formatDateId(activeDate)
      // A day with no known order starts from an empty list.
      const known = findWeek(activeDate)?.orders.find(({ id }) => id === day)?.orderedIds ?? []
      // The order from before the first edit is kept through later ones. If a, b, c becomes b, a,
      // c and then b, c, a, before is still a, b, c and only items changes.
      const before = edited[day]?.before ?? known
      setEdited({ ...edited, [day]: { before, items } })
    },
  }
}
