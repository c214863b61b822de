import { addDays, dayNumber, startOfDay } from '#/domain/dates'

/** What greets a person after so many days without a record; a row's days begin at `from`. */
const reactivations = [
  { from: 7, variant: 'restart', type: '초기이탈유저 7일 이상' },
  { from: 3, variant: 'rest', type: '장기이탈유저 3~6일' },
  { from: 2, variant: 'greeting', type: '초기이탈유저' },
] as const

export type Reactivation = (typeof reactivations)[number]

const WINDOW = 7

/** The days in which a record shows that the person was here; today does not count. */
export const getIdleWindow = (today: Date) => ({
  dateGte: addDays(today, -WINDOW),
  dateLte: addDays(today, -1),
})

export const countIdleDays = (today: Date, lastActiveDay?: Date): number =>
  lastActiveDay ? dayNumber(today) - 1 - dayNumber(lastActiveDay) : WINDOW

export const findReactivation = (idleDays: number): Reactivation | undefined =>
  reactivations.find(({ from }) => idleDays >= from)

interface Person {
  startedAt: Date | null
  restStartDate: Date | null
}

/** Nobody is greeted in their first two days, or while they rest. */
export const mayHaveLeft = ({ startedAt, restStartDate }: Person, today: Date): boolean =>
  startedAt !== null && !restStartDate && today >= addDays(startOfDay(startedAt), 2)
