/** Choosing the days on which the whole account rests. */
import { dayNumber } from '#/domain/dates'
import { type TrafficLight, TrafficLightColor } from '#/domain/lights/traffic-light'

export interface RestPicks {
  start: Date | null
  finish: Date | null
}

/** The most days from the start of a rest to its end. */
const LONGEST_REST = 28

export const pickRestDay = ({ start, finish }: RestPicks, day: Date): RestPicks =>
  start && !finish && day >= start ? { start, finish: day } : { start: day, finish: null }

export function judgeRestPicks({ start, finish }: RestPicks) {
  if (!start) return 'noStart'
  if (!finish) return 'noFinish'
  return dayNumber(finish) - dayNumber(start) > LONGEST_REST ? 'tooLong' : 'complete'
}

/** Past days without a light count as missed. */
export function getLightOfDay(
  day: Date,
  lights: readonly TrafficLight[],
  life: { startedAt: Date; today: Date },
): TrafficLightColor {
  const light = lights.find(({ date }) => dayNumber(date) === dayNumber(day))?.light
  if (light && light !== TrafficLightColor.empty) return light
  const isLived = day >= life.startedAt && day <= life.today
  return isLived ? TrafficLightColor.red : TrafficLightColor.empty
}
