import { expect, test } from 'vitest'
import { StatisticsName } from '#/domain/lights/statistics'
import { sampleRoutine } from '#/domain/testing/samples'
import { recentErrors } from '#/platform/diagnostics'
import { core } from './core'
import { signUp } from './testing/people'

test('a refused update is reported as an error, but an update of a deleted document is not', async () => {
  const { uid: userUid } = await signUp()
  const invited = { userUid, name: StatisticsName.inviteeCount }
  await core.routine.update(sampleRoutine({ userUid, id: 'gone' }), ['vacationStartDate'])
  await core.badge.updateReacquisitionPopupShown(userUid)
  expect(recentErrors).toEqual([])

  expect(await core.statistics.increment(invited)).toBe(false)
  expect(recentErrors).toMatchObject([{ label: 'StatisticsRepository.increment' }])
})
