/**
 * Works out the expected light of each day. A light changes only when the person changes its day.
 * It then depends on the current habits, and on everything done on that day on either phone.
 */
import { formatDateId } from '#/domain/dates'

export type Mark = 'done' | 'rest' | 'open'

const WORTH = { done: 1, rest: 0.5, open: 0 }
const [GREEN_FROM, YELLOW_FROM] = [0.6, 0.2]

export class DayMarks {
  private readonly lights: Record<string, string> = {}
  private rested: string[] = []
  private readonly marks: Record<string, Record<string, Mark>> = {}

  constructor(readonly habits: string[]) {}

  /** `item` is a habit or one of the day's to-dos. */
  mark(date: Date, item: string, mark: Mark): void {
    const day = formatDateId(date)
    this.marks[day] = { ...this.marks[day], [item]: mark }
    this.light(day)
  }

  /** Past days keep their light. */
  addHabit(id: string, today: Date): void {
    this.habits.push(id)
    this.light(formatDateId(today))
  }

  deleteHabit(id: string, today: Date): void {
    this.habits.splice(this.habits.indexOf(id), 1)
    for (const marks of Object.values(this.marks)) delete marks[id]
    this.light(formatDateId(today))
  }

  /** `days` replaces all vacation days from today on. */
  rest(today: Date, days: Date[]): void {
    const past = this.rested.filter(day => day < formatDateId(today))
    this.rested = [...past, ...days.map(formatDateId)]
  }

  lightOn(day: string): string {
    return this.rested.includes(day) ? 'off' : (this.lights[day] ?? 'red')
  }

  private light(day: string): void {
    const marks = { ...Object.fromEntries(this.habits.map(id => [id, 'open'])), ...this.marks[day] }
    const items = Object.values(marks) as Mark[]
    const ratio = items.reduce((sum, mark) => sum + WORTH[mark], 0) / items.length
    const isYellow = ratio >= YELLOW_FROM
    this.lights[day] = ratio >= GREEN_FROM ? 'green' : isYellow ? 'yellow' : 'red'
  }
}
