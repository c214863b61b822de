import { addDays, dayNumber, startOfDay } from '#/domain/dates'

/** The greeting after at least `from` days without a record. */
const reactivations = [
  { from: 7, variant: 'restart', type: '초기이탈유저 7일 이상' },
  { from: 3, variant: 'rest', type: '장기이탈유저 3~6일' },
  { from: 2, variant: 'greeting', type: '초기이탈유저' },
] as const

export type Reactivation = (typeof reactivations)[number]

const WINDOW = 7

/** The days before today that are searched for the person's last record. */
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

export const mayHaveLeft = ({ startedAt, restStartDate }: Person, today: Date): boolean =>
  startedAt !== null && !restStartDate && today >= addDays(startOfDay(startedAt), 2)
