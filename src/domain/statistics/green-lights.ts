import { daysBetween, formatDateId } from '#/domain/dates'
import { type DailyRetrospect, hasAnswer } from '#/domain/diary/daily-retrospect'
import { type TrafficLight, TrafficLightColor } from '#/domain/lights/traffic-light'
import type { Period } from './periods'

const { green, red, empty } = TrafficLightColor

interface StoredMonth extends Period {
  lights: readonly TrafficLight[]
  diaries: readonly DailyRetrospect[]
  /** The cloud has sent the lights. Until then, some lights can be missing. */
  isConfirmed: boolean
}

export type GreenLightMonth = ReturnType<typeof summarizeLights>

/**
 * Past days without a light are red. `startedAt` includes the time of day, so unlike on Home the
 * person's first day is not red.
 */
export function summarizeLights(month: StoredMonth, startedAt: Date | null, today: Date) {
  const stored = new Map(month.lights.map(({ date, light }) => [formatDateId(date), light]))
  const lightByDay = new Map(
    daysBetween(month.startDate, month.finishDate).map(day => {
      const known = stored.get(formatDateId(day))
      const light = known ?? empty
      const isKnown = known || month.isConfirmed || +day === +today
      const isMissed = light === empty && isKnown && startedAt && day >= startedAt && day <= today
      return [formatDateId(day), isMissed ? red : light]
    }),
  )
  const colors = [...lightByDay.values()]
  const greenDayCount = colors.filter(color => color === green).length
  const diaryDays = new Set(month.diaries.filter(hasAnswer).map(({ date }) => formatDateId(date)))
  return {
    lightByDay,
    diaryDays,
    completedDayCount: month.lights.filter(light => light.successRecordCount > 0).length,
    greenDayCount,
    retrospectDayCount: diaryDays.size,
    greenDayRatio: greenDayCount / colors.filter(color => color !== empty).length || 0,
  }
}
