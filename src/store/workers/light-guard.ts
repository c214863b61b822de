import { dayNumber } from '#/domain/dates'
import { countsForStreak, type DayLightResult } from '#/domain/lights/daily-light'
import type { TrafficLight } from '#/domain/lights/traffic-light'

/**
 * Which lights may be worked out from a week that the cloud has not confirmed. The phone may lack
 * any of its records, yet what a person does offline must light its day and count for the streak.
 */
export class LightGuard {
  private readonly touched = new Set<number>()
  private readonly explained = new Set<number>()
  private stored = new Set<number>()

  lightsLoaded(lights: readonly TrafficLight[]): void {
    this.stored = new Set(lights.map(({ date }) => dayNumber(date)))
    this.explained.clear()
  }

  touch(date: Date): void {
    this.touched.add(dayNumber(date))
  }

  weekConfirmed(): void {
    this.touched.clear()
  }

  /** A day that the person changed here, of which the phone has known as much as its light shows. */
  mayChange(held: TrafficLight, result: DayLightResult): boolean {
    const day = dayNumber(held.date)
    if ((result.ratio || 0) >= (held.ratio || 0)) this.explained.add(day)
    return this.touched.has(day) && this.explained.has(day)
  }

  /** An older day without a known light may have one in the cloud, and no streak waits for it. */
  mayWrite({ date }: TrafficLight, today: Date): boolean {
    return this.stored.has(dayNumber(date)) || countsForStreak(date, today)
  }
}
