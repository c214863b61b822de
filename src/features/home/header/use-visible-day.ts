import { differenceInCalendarWeeks } from 'date-fns/differenceInCalendarWeeks'
import { addDays, formatDateId, getHomeWeekStartDate } from '#/domain/dates'
import { DayOfTheWeek } from '#/domain/language'
import { closeRecordOptions } from '#/features/home/table/use-record-options'
import { trackEvent } from '#/services/analytics'
import { formatBoolean, formatDateToWhen, numberToDayString } from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'
import type { AppStore } from '#/store/create-store'
import { useAppStore } from '#/store/hooks'
import {
  homeWeekStartDateChanged,
  loadingHomeTablePanelStarted,
  selectedDateUpdated,
} from '#/store/slices/home'

/** `startDate` belongs to the week before the change. */
export function trackWeekChange(startDate: Date, { isMe }: { isMe: boolean }): void {
  const weekGap = differenceInCalendarWeeks(new Date(), startDate)
  trackEvent({
    eventName: EventNames.press_date_picker_to_change_week,
    data: { WeekGap: weekGap, When: weekGap === 0 ? '이번주' : '과거', isMe: formatBoolean(isMe) },
  })
}

export const trackDayPress = (day: Date, { isMe }: { isMe: boolean }): void =>
  trackEvent({
    eventName: EventNames.press_date_picker_to_change_date,
    data: {
      Date: formatDateId(day),
      Day: numberToDayString(day.getDay()),
      When: formatDateToWhen(day),
      isMe: formatBoolean(isMe),
    },
  })

/** Selects a day and loads its week. */
export function showDay({ dispatch, getState }: AppStore, day: Date): void {
  const weekStartsOn = getState().user.profile?.weekStartsOn ?? DayOfTheWeek.Sunday
  dispatch(homeWeekStartDateChanged(getHomeWeekStartDate(weekStartsOn, day)))
  dispatch(selectedDateUpdated(day))
}

export function useVisibleDay() {
  const store = useAppStore()
  const { dispatch, getState } = store

  /** Selects the nearest day of the neighbouring week. */
  const changeWeek = (step: 1 | -1) => {
    const { startDate } = getState().home
    dispatch(loadingHomeTablePanelStarted())
    dispatch(homeWeekStartDateChanged(addDays(startDate, 7 * step)))
    dispatch(selectedDateUpdated(addDays(startDate, step > 0 ? 7 : -1)))
    closeRecordOptions(store)
    trackWeekChange(startDate, { isMe: true })
  }

  const pressDay = (day: Date) => {
    dispatch(selectedDateUpdated(day))
    closeRecordOptions(store)
    trackDayPress(day, { isMe: true })
  }

  return { changeWeek, pressDay, showDay: (day: Date) => showDay(store, day) }
}
