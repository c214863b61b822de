import { useState } from 'react'
import { formatDateId } from '#/domain/dates'
import type { Language } from '#/domain/language'
import { useAppSelector } from '#/store/hooks'
import type { TrafficLightButton } from '#/store/slices/traffic-light'
import { WeekSwiper } from '#/ui/calendar/week-swiper'
import { useVisibleDay } from './use-visible-day'
import { TrafficLightWeekPage } from './week-page'

const DAYS = 7

/** The lights of all weeks seen, by their first day: a week that comes back is lit at once. */
function useSeenWeeks(buttons: TrafficLightButton[]) {
  const [seen, setSeen] = useState<Partial<Record<string, TrafficLightButton[]>>>({})
  const first = buttons[0]?.key
  if (first && buttons.length === DAYS && seen[first] !== buttons)
    setSeen({ ...seen, [first]: buttons })
  return seen
}

interface WeekStripProps {
  startDate: Date
  selectedDate: Date
  today: Date
  /** The lights of whichever week was loaded last. */
  buttons: TrafficLightButton[]
  /** Of the weekdays' names; the interface's without it. */
  language?: Language
  changeWeek(step: 1 | -1): void
  pressDay(day: Date): void
}

/** The visible week's days with their lights. */
export function WeekStrip({
  startDate,
  selectedDate,
  today,
  buttons,
  language,
  changeWeek,
  pressDay,
}: WeekStripProps) {
  const seenWeeks = useSeenWeeks(buttons)
  return (
    <WeekSwiper
      startDate={startDate}
      changeWeek={changeWeek}
      renderWeek={week => (
        <TrafficLightWeekPage
          weekStartDate={week}
          selectedDate={selectedDate}
          today={today}
          language={language}
          buttons={seenWeeks[formatDateId(week)]}
          onPressDay={day => {
            // The week that is still gliding out is no longer loaded.
            if (week.getTime() === startDate.getTime()) pressDay(day)
          }}
        />
      )}
    />
  )
}

/** The strip of one's own home. */
export function TrafficLightSwiper() {
  const { changeWeek, pressDay } = useVisibleDay()
  return (
    <WeekStrip
      startDate={useAppSelector(({ home }) => home.startDate)}
      selectedDate={useAppSelector(({ home }) => home.selectedDate)}
      today={useAppSelector(({ home }) => home.currentDate)}
      buttons={useAppSelector(({ trafficLight }) => trafficLight.trafficLightButtons)}
      changeWeek={changeWeek}
      pressDay={pressDay}
    />
  )
}
