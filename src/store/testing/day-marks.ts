/**
 * What a person has done on each day, and so which light it has. A light changes only when the
 * person changes its day: the habits that they have by then count, and all that was done on either
 * phone.
 */
import { formatDateId } from '#/domain/dates'

export type Mark = 'done' | 'rest' | 'open'

const WORTH = { done: 1, rest: 0.5, open: 0 }
const [GREEN_FROM, YELLOW_FROM] = [0.6, 0.2]

export class DayMarks {
  /** By day. */
  private readonly lights: Record<string, string> = {}
  private rested: string[] = []
  private readonly marks: Record<string, Record<string, Mark>> = {}

  constructor(readonly habits: string[]) {}

  /** Of a habit or of one of the day's to-dos. */
  mark(date: Date, item: string, mark: Mark): void {
    const day = formatDateId(date)
    this.marks[day] = { ...this.marks[day], [item]: mark }
    this.light(day)
  }

  /** Days that are over keep their light. */
  addHabit(id: string, today: Date): void {
    this.habits.push(id)
    this.light(formatDateId(today))
  }

  deleteHabit(id: string, today: Date): void {
    this.habits.splice(this.habits.indexOf(id), 1)
    for (const marks of Object.values(this.marks)) delete marks[id]
    this.light(formatDateId(today))
  }

  /** The only ones that are rested from today on. */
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
