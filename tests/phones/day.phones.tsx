import { onMessage } from '@react-native-firebase/messaging'
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native/pure'
import { requestPermissionsAsync } from 'expo-media-library'
import {
  type Notification,
  scheduleNotificationAsync,
  setNotificationChannelAsync,
  setNotificationHandler,
} from 'expo-notifications'
import { AccessibilityInfo, Appearance, Platform } from 'react-native'
import { FullWindowOverlay } from 'react-native-screens'
import SingleAppShare from 'react-native-share'
import { t } from '#/localization/translation'
import { scheduleNotification } from '#/platform/notifications'
import { PUSH_CHANNEL } from '#/platform/push-channel'
import { notify } from '#/services/modality'
import { goBack, navigateTo, navigationRef } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { store } from '#/store/store'
import { confirm } from '#/ui/modals'
import { dismissModals, press, settle, signInToLivedInDay, startApp, waitForHome } from './phone'
import { readDay, samples } from './samples'

const pressText = async (text: string | RegExp) => press((await screen.findAllByText(text)).at(-1)!)

const recordCell = async (title: string) =>
  (await screen.findAllByLabelText(new RegExp(`^(\\S+ )*${title}`))).at(-1)!

const isSaidToBeDone = async (title: string) =>
  (await recordCell(title)).props.accessibilityState?.selected

beforeAll(async () => {
  await signInToLivedInDay()
  await startApp()
  await waitForHome()
})

afterEach(settle)

test('a tap completes a habit, and screen readers announce it as selected', async () => {
  expect(await isSaidToBeDone('Screens off')).toBe(false)
  press(await recordCell('Screens off'))
  await waitFor(async () => expect(await isSaidToBeDone('Screens off')).toBe(true))
})

test('a long press opens the options, and a memo can be saved', async () => {
  fireEvent(await recordCell('Vitamins'), 'longPress')
  await settle()
  await pressText('Memo')
  const field = await screen.findByPlaceholderText(
    t('ROUTINE_RECORD_MEMO_FORM_SHORT_MEMO_PLACEHOLDER'),
  )
  await settle()
  fireEvent.changeText(field, 'two')
  fireEvent(field, 'submitEditing')
  await screen.findByText('two')
})

test('journal text stays when a mood is tapped right after typing', async () => {
  act(() => navigateTo(RouteName.Retrospect))
  const field = await screen.findByLabelText('End of day reflection')
  press(screen.getAllByRole('button', { expanded: false }).at(-1)!)
  const mood = await screen.findByLabelText('😍')
  // Both events arrive before the next render.
  act(() => {
    fireEvent.changeText(field, 'Slow start')
    press(mood)
  })
  await screen.findByDisplayValue('Slow start')
  act(goBack)
})

test('a habit gets a reminder, and Android offers a sound alarm', async () => {
  await pressText(/Screens off/)
  await settle()
  dismissModals({ but: 'RowMenu' })
  await pressText(/^Edit/)
  await screen.findByDisplayValue(/Screens off/)
  const alarmSwitch = () => screen.getAllByRole('switch')[0]!
  press(alarmSwitch())
  await waitFor(() => expect(alarmSwitch().props.accessibilityState.checked).toBe(true))
  await settle()
  const routeName = () => navigationRef.getCurrentRoute()?.name
  if (Platform.OS === 'android') {
    expect(routeName()).toBe(RouteName.AlarmSetting)
    await pressText(t('ROUTINE_FORM_ROW_SOUND_ALARM_TEXT'))
    // Without the system's permission, the reminder stays a push notification.
    await screen.findByText(t('ALARM_SETTING_SCREEN_PERMISSION_MODAL_TITLE'))
    await pressText(t('ALARM_SETTING_SCREEN_PERMISSION_MODAL_NEGATIVE_BUTTON_TITLE'))
    act(goBack)
    await screen.findByText(t('ROUTINE_FORM_ROW_PUSH_ALARM_TEXT'))
  }
  expect(routeName()).toBe(RouteName.RoutineForm)
})

test('the habit’s emoji can be searched', async () => {
  press(screen.getByLabelText(new RegExp(`^${t('EMOJI_BUTTON_LABEL')}`)))
  await settle()
  fireEvent.changeText(await screen.findByPlaceholderText('Search'), 'heart')
  await screen.findByText('❤️')
})

/** iOS presents sheets above the app's root view. */
const aboveSheets = () =>
  Platform.OS === 'ios' ? within(screen.UNSAFE_getByType(FullWindowOverlay)) : screen

test('a dialog is above sheets, and hides them from screen readers', async () => {
  act(() => navigateTo(RouteName.TodoQuickFormModal))
  const placeholder = t('QUICK_TODO_FORM_INPUT_PLACE_HOLDER')
  await screen.findByPlaceholderText(placeholder)
  dismissModals()
  const question = { key: 'sure', title: 'Are you sure?', positiveButtonLabel: 'Yes' }
  act(() => confirm({ ...question, onConfirm() {} }))
  await screen.findByText(question.title)
  await settle()
  expect(aboveSheets().getByText(question.title)).toBeTruthy()
  const isRead = () =>
    !!screen.queryByPlaceholderText(placeholder, { includeHiddenElements: false })
  expect(isRead()).toBe(false)
  expect(AccessibilityInfo.sendAccessibilityEvent).toHaveBeenCalled()

  dismissModals()
  act(() => notify({ text: 'Saved' }))
  await waitFor(() => expect(aboveSheets().getByText('Saved')).toBeTruthy())
  expect(isRead()).toBe(true)
  expect(AccessibilityInfo.announceForAccessibility).toHaveBeenCalledWith('Saved')
  act(goBack)
})

test('the keyboard and the system’s dialogs use the chosen theme', async () => {
  const setColorScheme = jest.spyOn(Appearance, 'setColorScheme')
  act(() => navigateTo(RouteName.ChangeTheme))
  await pressText(t('CHANGE_THEME_SCREEN_DARK_LABEL'))
  await pressText(t('CHANGE_THEME_SCREEN_BUTTON_LABEL'))
  await pressText(t('CHANGE_THEME_SCREEN_MODAL_POSITIVE_LABEL'))
  expect(setColorScheme).toHaveBeenLastCalledWith('dark')
})

test('while the app is open, only reminders show as notifications', async () => {
  const { handleNotification } = jest.mocked(setNotificationHandler).mock.lastCall![0]!
  const isShown = async (request: object) =>
    (await handleNotification({ date: 0, request } as Notification)).shouldShowBanner
  const lastRequest = () => jest.mocked(scheduleNotificationAsync).mock.lastCall![0]
  await scheduleNotification({ id: 'timer', title: 'Stretch', body: 'is over', at: new Date() })
  expect(await isShown(lastRequest())).toBe(false)

  const reminder = { extra: JSON.stringify({ type: 'todo', ringsAt: Date.now() }) }
  const nudge = { extra: JSON.stringify({ type: 'alert' }) }
  if (Platform.OS === 'ios') {
    const push = (payload: object) => ({ content: { data: null }, trigger: { payload } })
    expect(await isShown(push(reminder))).toBe(true)
    expect(await isShown(push(nudge))).toBe(false)
  } else {
    const receive = jest.mocked(onMessage).mock.lastCall![1] as (message: object) => void
    receive({ messageId: 'reminder', notification: { title: 'Tax' }, data: reminder })
    receive({ messageId: 'nudge', notification: { title: 'One more!' }, data: nudge })
    expect(lastRequest().identifier).toBe('reminder')
    expect(await isShown(lastRequest())).toBe(true)
  }
})

if (Platform.OS === 'android')
  test('the notification channel of push messages exists', () =>
    waitFor(() =>
      expect(setNotificationChannelAsync).toHaveBeenCalledWith(PUSH_CHANNEL, expect.anything()),
    ))

if (Platform.OS === 'ios')
  test('a routine’s month is shared to Instagram as a saved photo', async () => {
    const { RoutineStatistics } = RouteName
    act(() => navigateTo(RoutineStatistics, samples[RoutineStatistics](readDay(store.getState()))))
    await pressText(t('ROUTINE_STATISTICS_SCREEN_SHARE_BUTTON_LABEL'))
    await pressText(t('SAVE_HOME_TABLE_ITEM_FEED_SCREEN_SHARE_INSTAGRAM_BUTTON_LABEL'))
    await waitFor(() =>
      expect(SingleAppShare.shareSingle).toHaveBeenCalledWith(
        expect.objectContaining({ url: 'saved picture' }),
      ),
    )
    expect(requestPermissionsAsync).toHaveBeenCalled()
  })
