/*
 * Checks what a push message does when it is tapped and when it arrives in the background.
 * Navigation and the push platform are mocked, while the reading of the message data runs for
 * real. Calls to outside services are collected in `outsideCalls`, which shows what analytics
 * received.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { RecommendRoutineTabValue } from '#/domain/enums'
import { device } from '#/platform/device'
import { outsideCalls } from '#/platform/outside-services'
import { handleBackgroundPush } from '#/platform/push'
import type { PushMessage } from '#/platform/push-types'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { setBackgroundMessaging } from './background-push'
import { openPush } from './open-push'

vi.mock('#/services/navigation', () => ({ navigateTo: vi.fn() }))
vi.mock('#/platform/push', () => ({ handleBackgroundPush: vi.fn() }))

beforeEach(() => {
  vi.mocked(navigateTo).mockClear()
  // The array is shared with the module that exports it, so it is emptied in place.
  outsideCalls.length = 0
})

/**
 * A string is passed as it is, so '{' tests broken JSON. Without `params` the message has no
 * `amplitudeEventParams`.
 */
const message = (extra: object | string, params?: object): PushMessage => ({
  notification: { title: 'Hello', body: 'A light is waiting' },
  data: {
    extra: typeof extra === 'string' ? extra : JSON.stringify(extra),
    ...(params && { amplitudeEventParams: JSON.stringify(params) }),
  },
})

test('a tapped message opens the screen that it names and ignores unknown screens', () => {
  const { RecommendRoutines, RecommendRoutineTheme, PeerHomeScreen, Notification, Home } = RouteName
  const { ManageGoal, Retrospect, RoutineForm } = RouteName
  // Each case pairs the extra data with the arguments expected for `navigateTo`; undefined means
  // no call. '알림' is the value of `RouteName.Notification`, and it wins over
  // `isEndOfMonthModalOpen`, which counts only when the route is unknown or absent.
  const cases: [object | string, unknown[] | undefined][] = [
    [
      { navigationRoute: RecommendRoutineTheme },
      [RecommendRoutines, { initialTabValue: RecommendRoutineTabValue.themeRoutine }],
    ],
    [{ navigationRoute: PeerHomeScreen, userUid: 'kim' }, [PeerHomeScreen, { userUid: 'kim' }]],
    [{ navigationRoute: '알림', isEndOfMonthModalOpen: true }, [Notification]],
    [{ navigationRoute: Retrospect }, [Retrospect]],
    [{ navigationRoute: ManageGoal }, [ManageGoal]],
    [{ navigationRoute: 'elsewhere', isEndOfMonthModalOpen: true }, [Home]],
    [{ navigationRoute: 'elsewhere' }, undefined],
    // This screen requires parameters.
    [{ navigationRoute: RoutineForm }, undefined],
    ['{', undefined],
  ]
  for (const [extra, opened] of cases) {
    vi.mocked(navigateTo).mockClear()
    openPush(message(extra))
    expect(vi.mocked(navigateTo).mock.calls[0]).toEqual(opened)
  }
})

test('reports background messages to analytics, except sound alarms on Android', async () => {
  setBackgroundMessaging()
  // The mock registers nothing, so the handler is taken from its first call and run by hand.
  const receive = vi.mocked(handleBackgroundPush).mock.calls[0][0]
  const calls = () => outsideCalls.map(({ name, values }) => [name, ...values])
  const params = { Type: 'routineAlarm', SentAt: 'now', receiverUid: 'kim' }
  const alarm = message({ type: 'routineAlarm', isSoundAlarm: true }, params)

  // `device` is shared, so the system is put back before the same alarm is received again; only
  // then is it reported.
  const { system } = device
  device.system = 'android'
  await receive(alarm)
  device.system = system
  expect(calls()).not.toContainEqual(['setUserId', 'kim'])

  await receive(alarm)
  expect(calls()).toContainEqual(['setUserId', 'kim'])
  const texts = { Title: 'Hello', SubTitle: 'A light is waiting' }
  const properties = { Type: 'routineAlarm', SentAt: 'now' }
  const received = (data: object) => ['logEvent', 'receive push notification', data]
  // `receive` does not wait for `trackEvent`, so the event may be recorded later and is polled
  // for.
  await expect.poll(calls).toContainEqual(received({ ...properties, ...texts }))

  await receive(message({ type: 'routineAlarm', isSecret: true }, params))
  // The earlier event has `Title` and `SubTitle` and cannot match, so this one must come from the
  // secret message.
  await expect.poll(calls).toContainEqual(received(properties))
})
