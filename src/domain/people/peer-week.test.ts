import { expect, test } from 'vitest'
import { TrafficLightColor } from '#/domain/lights/traffic-light'
import { localDay } from '#/domain/testing/time-zones'
import { buildPeerWeek } from './peer-week'
import { UserProfile } from './user-profile'

test('a day that has not started for a person is not red for others', () => {
  const stored = { timezoneOffset: 300, startedAt: new Date('2024-01-01T12:00Z') }
  const peer = UserProfile.from({ id: 'mia', ref: { path: 'users/mia' }, data: () => stored })
  const nothing = { routines: [], versions: [], records: [], groups: [], groupVersions: [] }
  const others = { todos: [], diaries: [], diaryTemplates: [], lights: [], orders: [] }
  const days = { startDate: localDay('2024-05-06'), finishDate: localDay('2024-05-12') }
  // In Seoul it is already the eighth.
  const week = buildPeerWeek(
    { peer, ...days, ...nothing, ...others },
    new Date('2024-05-07T23:00Z'),
  )
  const { red, empty } = TrafficLightColor
  expect(week.lights.slice(0, 3).map(({ light }) => light)).toEqual([red, red, empty])
})
