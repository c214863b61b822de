import { expect, it } from 'vitest'
import { addDays, formatDateId, startOfDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { sampleRecord, sampleRoutine, sampleVersion } from '#/domain/testing/samples'
import { localDay } from '#/domain/testing/time-zones'
import {
  getChallengeStaticsContentsByProgress,
  isChallengeFinished,
  requestShowChallengeRoutineCompleteModal,
} from './challenge'
import { RoutineVariant } from './routine-variant'

const { CountChallenge, PeriodChallenge } = RoutineVariant
const { empty, success } = RoutineRecordStatus

it('a period challenge is over once its last day is recorded, a count challenge once it has one', () => {
  const today = startOfDay(new Date())
  const recorded = (status: RoutineRecordStatus) => ({
    [formatDateId(today)]: sampleRecord({ date: today, status }),
  })
  const period = { variant: PeriodChallenge, lastVisibleDate: today }
  expect(isChallengeFinished({ ...period, records: {} })).toBe(false)
  expect(isChallengeFinished({ ...period, records: recorded(empty) })).toBe(false)
  expect(isChallengeFinished({ ...period, records: recorded(success) })).toBe(true)
  expect(isChallengeFinished({ ...period, lastVisibleDate: addDays(today, -1), records: {} })).toBe(
    true,
  )
  expect(
    isChallengeFinished({
      variant: CountChallenge,
      lastVisibleDate: addDays(today, 9),
      records: {},
    }),
  ).toBe(true)
  expect(isChallengeFinished({ variant: CountChallenge, lastVisibleDate: null, records: {} })).toBe(
    false,
  )
})

it.each([
  [true, 10, 'FINISH_TITLE_2', { nickname: 'Kim' }, 'lightGreen10'],
  [true, 8, 'FINISH_TITLE_1', { n: 80 }, 'lightGreen10'],
  [true, 2, 'LOW_TITLE_2', { n: 2 }, 'highlightColor5'],
  [true, 1, 'LOW_TITLE_1', {}, 'highlightColor5'],
  [false, 10, 'FINISH_TITLE_2', { nickname: 'Kim' }, 'highlightColor1'],
  [false, 8, 'TITLE_4', { nickname: 'Kim' }, 'highlightColor1'],
  [false, 2, 'TITLE_3', { nickname: 'Kim' }, 'highlightColor1'],
  [false, 1, 'TITLE_2', { nickname: 'Kim' }, 'highlightColor1'],
  [false, 0, 'TITLE_1', { nickname: 'Kim' }, 'highlightColor1'],
])('finished %s with %i of 10 says %s', (isFinished, successCount, title, values, background) => {
  const contents = getChallengeStaticsContentsByProgress({
    variant: CountChallenge,
    lastVisibleDate: isFinished ? new Date() : null,
    records: {},
    nickname: 'Kim',
    goalCount: 10,
    successCount,
  })
  expect(contents.textLabel).toEqual({ key: `CHALLENGE_ACHIEVE_${title}`, values })
  expect(contents.progressCommentBackgroundColor).toBe(background)
})

const period = { variant: PeriodChallenge, goalCount: 6 }
const count = { variant: CountChallenge, goalCount: 30 }

it.each([
  [period, '2024-07-12', success, 6, 'CHALLENGE_PERIOD_ACHIEVE_MODAL_TITLE_1'],
  [period, '2024-07-12', success, 5, 'CHALLENGE_PERIOD_ACHIEVE_MODAL_TITLE_2'],
  [period, '2024-07-12', success, 4, 'CHALLENGE_PERIOD_ACHIEVE_MODAL_TITLE_3'],
  [period, '2024-07-10', success, 6, undefined],
  [count, '2024-07-10', success, 30, 'CHALLENGE_COUNT_ACHIEVE_MODAL_TITLE_1'],
  [count, '2024-07-10', success, 29, undefined],
  [count, '2024-07-10', success, 31, undefined],
  [count, '2024-07-10', empty, 30, undefined],
])(
  '%o recorded on %s as "%s" with %i successes opens %s',
  (kind, day, status, successCount, title) => {
    const content = requestShowChallengeRoutineCompleteModal({
      routine: sampleRoutine({
        ...kind,
        startDate: localDay('2024-07-01'),
        finishDate: localDay('2024-07-15'),
      }),
      record: sampleRecord({ date: localDay(day), status }),
      routineRecordTemplate: sampleVersion({ recurrenceDay: ['MO', 'WE', 'FR'] }),
      successCount,
    })
    expect(content?.title).toBe(title)
  },
)
