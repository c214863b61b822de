/*
 * Checks what reaches each analytics service when an event is tracked or a user is set up. Calls
 * to the services end up in the shared `outsideCalls` list, which the tests filter by service and
 * compare with the expected names and arguments. Event tracking is deferred, so its test has to
 * run the fake timers before it looks at the calls.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Gender } from '#/domain/enums'
import { UserProfile } from '#/domain/people/user-profile'
import { outsideCalls } from '#/platform/outside-services'
import { type AnalyticsEvent, trackEvent } from './analytics'
import { EventNames } from './analytics-names'
import { initializeAnalyticsUser } from './analytics-user'

const callsTo = (service: string) =>
  outsideCalls.filter(call => call.service === service).map(({ name, values }) => [name, ...values])

// Emptying the array in place keeps it the same list that the calls are recorded in.
beforeEach(() => {
  outsideCalls.length = 0
  vi.useFakeTimers()
})

// Each row holds an event, the Google call and the Airbridge call. With a text as `method`, Google
// gets `logSignUp` without `step`; without data, the same event goes through `logEvent`.
test.each<[AnalyticsEvent, unknown[], unknown[]]>([
  [
    { eventName: EventNames.press_sign_up_complete, data: { method: 'email', step: 2 } },
    ['logSignUp', { method: 'email' }],
    ['track', 'airbridge.user.signup', { method: 'email', step: '2' }],
  ],
  [
    { eventName: EventNames.press_sign_up_complete },
    ['logEvent', 'Signup_Press_Complete', undefined],
    ['track', 'airbridge.user.signup', {}],
  ],
  [
    { eventName: EventNames.view_home_screen },
    ['logEvent', 'view_home_screen', undefined],
    ['track', 'airbridge.ecommerce.home.viewed', {}],
  ],
])('each service gets an event under its own name for it: %o', (event, google, airbridge) => {
  trackEvent(event)
  expect(outsideCalls).toEqual([])
  vi.runAllTimers()
  expect(callsTo('googleAnalytics')).toEqual([google])
  expect(callsTo('airbridge')).toEqual([airbridge])
  expect(callsTo('amplitude')).toEqual([['logEvent', event.eventName, event.data]])
  expect(callsTo('datadog')).toEqual([['info', event.eventName, event.data]])
})

test('a user is described by their profile, with dates in local time', async () => {
  // Months count from 0, so this is 1 June 2025, which makes the expected age 2025 - 1990 + 1 =
  // 36.
  vi.setSystemTime(new Date(2025, 5, 1))
  const profile = new UserProfile({
    userUid: 'u1',
    nickname: 'Mina',
    gender: Gender.Female,
    birthdate: '1990-01-01',
    mobile: '010-1234-5678',
    createdAt: new Date(2024, 0, 2),
    startedAt: null,
    accRoutineSuccessCount: 4,
    eveningAlarmEnabled: true,
  } as ConstructorParameters<typeof UserProfile>[0])
  await initializeAnalyticsUser(profile)

  // Index 1 is the second call, `setUserProperties`, because the user ID is set first; the next 1
  // is its first argument.
  expect(callsTo('amplitude')[1][1]).toMatchObject({
    '1_Gender': '여성',
    '1_Age': 36,
    '1_SignupDate': '2024-01-02',
    'start date': null,
    '1_Badge': ['🥉'],
    '1_Phone': 8201012345678,
    'evening alarm enabled': 'O',
    'morning alarm enabled': 'X',
  })
  expect(callsTo('googleAnalytics')[1][1]).toMatchObject({ ge: 'f', db: '19900101' })
  expect(callsTo('airbridge')[1][2]).toMatchObject({ '1_Age': '36', 'start date': 'null' })
})
