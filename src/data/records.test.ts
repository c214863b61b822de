import { expect, test } from 'vitest'
import { StatisticsName } from '#/domain/lights/statistics'
import { recentErrors } from '#/platform/diagnostics'
import { core } from './core'
import { signUp } from './testing/people'
import { recordOf } from './testing/samples'

test('a refused update is reported as an error, but an update of a deleted document is not', async () => {
  const { uid: userUid } = await signUp()
  const invited = { userUid, name: StatisticsName.inviteeCount }
  await core.routineRecord.update(recordOf(userUid, 'gone', '2024-03-05'), ['title'])
  await core.badge.updateReacquisitionPopupShown(userUid)
  expect(recentErrors).toEqual([])

  expect(await core.statistics.increment(invited)).toBe(false)
  expect(recentErrors).toMatchObject([{ label: 'StatisticsRepository.increment' }])
})
