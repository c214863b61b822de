import { useState } from 'react'
import { formatDateId } from '#/domain/dates'
import type { Language } from '#/domain/language'
import { useAppSelector } from '#/store/hooks'
import type { TrafficLightButton } from '#/store/slices/traffic-light'
import { WeekSwiper } from '#/ui/calendar/week-swiper'
import { useVisibleDay } from './use-visible-day'
import { TrafficLightWeekPage } from './week-page'

const DAYS = 7

/** Caches the lights of each week, so that they show immediately when swiping back. */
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
  /** The lights of the most recently loaded week. */
  buttons: TrafficLightButton[]
  /** For the weekday names. Default: the app's language. */
  language?: Language
  changeWeek(step: 1 | -1): void
  pressDay(day: Date): void
}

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
            // The week that is still sliding out is no longer loaded.
            if (week.getTime() === startDate.getTime()) pressDay(day)
          }}
        />
      )}
    />
  )
}

/** The week strip of the person's own home. */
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
