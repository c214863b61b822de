/** Choosing the days on which a whole account rests. */
import { dayNumber } from '#/domain/dates'
import { type TrafficLight, TrafficLightColor } from '#/domain/lights/traffic-light'

export interface RestPicks {
  start: Date | null
  finish: Date | null
}

/** How many days after its start a rest may end. */
const LONGEST_REST = 28

export const pickRestDay = ({ start, finish }: RestPicks, day: Date): RestPicks =>
  start && !finish && day >= start ? { start, finish: day } : { start: day, finish: null }

export function judgeRestPicks({ start, finish }: RestPicks) {
  if (!start) return 'noStart'
  if (!finish) return 'noFinish'
  return dayNumber(finish) - dayNumber(start) > LONGEST_REST ? 'tooLong' : 'complete'
}

/** A day of the account's life without a light was missed. */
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
