/*
 * Drives the running app through a habit group on both platforms: first its timer, mirrored by an
 * iOS lock screen activity, then the form that saves a group with a timer. Both tests share one
 * account, one app instance and the store, and `beforeAll` signs in before it starts the app. They
 * check rendered text, the navigator's current route and the mocks of native packages.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native/pure'
import { Modal, Platform } from 'react-native'
import { canScheduleExactAlarms, openSettings } from 'react-native-permissions'
import { t } from '#/localization/translation'
import { kvStorage } from '#/platform/storage'
import { navigationRef } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { homeTableInfoRecordMemoSuccess } from '#/store/slices/home'
import { store } from '#/store/store'
import { dismissModals, press, settle, signInToLivedInDay, startApp, waitForHome } from './phone'
import { readDay } from './samples'

const isAndroid = Platform.OS === 'android'
/**
 * `findAllByText` waits for a match and returns matches in tree order, so `at(-1)` picks the last
 * one when several mounted screens show the same text.
 */
const pressText = async (text: string) => press((await screen.findAllByText(text)).at(-1)!)

/**
 * Settles before looking for the field, because `getBy` queries do not wait, and again after
 * submitting, so that the caller sees the result on the screen.
 */
async function saveMemo(text: string): Promise<void> {
  await settle()
  const field = screen.getByPlaceholderText(t('ROUTINE_RECORD_MEMO_FORM_SHORT_MEMO_PLACEHOLDER'))
  fireEvent.changeText(field, text)
  fireEvent(field, 'submitEditing')
  await settle()
}

/**
 * This is the mock's own set, so it holds the activities that the app has started and not yet
 * ended.
 */
const { liveActivities } = jest.requireMock<{ liveActivities: Set<{ content: object }> }>(
  'expo-widgets',
)
/**
 * Retries until the activities match, because the app updates them asynchronously. `toMatchObject`
 * also compares the length of arrays, so a call without arguments demands that no activity is
 * left. On Android the list must be empty whatever the caller passes.
 */
const expectLockScreen = (...contents: object[]) =>
  waitFor(() =>
    expect([...liveActivities].map(({ content }) => content)).toMatchObject(
      isAndroid ? [] : contents,
    ),
  )

beforeAll(async () => {
  await signInToLivedInDay()
  await startApp()
  await waitForHome()
})

afterEach(settle)

test('the iOS lock screen follows the timer until the last habit is recorded', async () => {
  const opened = readDay(store.getState()).row('Up early')
  store.dispatch(homeTableInfoRecordMemoSuccess({ opened, memos: { shortMemo: '06:30' } }))
  press(await screen.findByLabelText(/Good morning, 2\/3/))
  // With 2/3 done, one habit is left, so nothing follows it and `nextTitle` is null. Its timer
  // lasts five minutes, or 300 seconds.
  const member = { title: expect.stringContaining('Up early'), nextTitle: null, timerSeconds: 300 }
  await screen.findByText('Pause')
  await expectLockScreen({ ...member, isRunning: true, isOverdue: false })
  await pressText('Pause')
  await expectLockScreen({ ...member, isRunning: false })
  press(screen.getByLabelText('Done'))
  await saveMemo('06:35')
  await screen.findByText(/Routine complete/)
  await expectLockScreen()
})

test('a group with a timer can be saved, and Android asks for exact alarms', async () => {
  // Without this permission, saving on Android leads to the dialog whose button opens the alarm
  // settings.
  jest.mocked(canScheduleExactAlarms).mockResolvedValue(false)
  kvStorage.set('alreadyShownHabitGroupOnboardingModal', true)
  await pressText('Edit this routine')
  await screen.findByText('Add Habit')
  await settle()
  dismissModals()

  // While a sheet disappears, iOS cannot open the next one.
  await pressText('Add Habit')
  await pressText(t('ROUTINE_GROUP_FORM_ADD_ROUTINE_MODAL_CREATE_ROUTINE_BUTTON'))
  if (!isAndroid) {
    expect(navigationRef.getCurrentRoute()?.name).toBe(RouteName.RoutineGroupForm)
    // No native sheet closes in these tests, so nothing reports its end. Calling `onDismiss` by
    // hand lets iOS go on to the next sheet; until then the route is still the group form.
    for (const { props } of screen.UNSAFE_getAllByType(Modal)) act(() => props.onDismiss?.())
  }
  await waitFor(() =>
    expect(navigationRef.getCurrentRoute()?.name).toBe(RouteName.AddNewRoutineBottomModal),
  )
  // Returns to the group form, which has the Save button.
  act(() => navigationRef.goBack())

  await pressText('Save')
  if (isAndroid) {
    await pressText(t('TIMER_PERMISSION_MODAL_POSITIVE_BUTTON_TITLE'))
    await waitFor(() => expect(openSettings).toHaveBeenCalledWith('alarms'))
  }
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(RouteName.Home))
})
