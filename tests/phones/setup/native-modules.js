/**
 * Mocks for packages with native code that the presets do not mock. Mock the package and never our
 * own `.native` files, because these tests exist to run them.
 */
require('react-native-gesture-handler/jestSetup')

// The package keeps its mocked members in a default export, so `.default` has to stand for the
// whole module. Jest hoists these calls above other code, which is why each factory requires what
// it needs itself.
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
)
jest.mock('react-native-mmkv', () => ({
  createMMKV: require('react-native-mmkv/lib/createMMKV/createMockMMKV').createMockMMKV,
}))
// The permission functions are Jest mocks, so a test can change an answer, as the groups test does
// with `canScheduleExactAlarms`.
jest.mock('react-native-permissions', () => require('react-native-permissions/mock'))
// `__esModule` makes a default import receive `default` instead of the whole object. `Social` is
// there twice, for default and named imports.
jest.mock('react-native-share', () => ({
  __esModule: true,
  default: { Social: {}, open: jest.fn(), shareSingle: jest.fn(), isPackageInstalled: jest.fn() },
  Social: {},
}))
jest.mock('react-native-view-shot', () => ({ captureRef: async () => 'picture' }))
// A string works as a component and renders an element of that name. Keep the capital letter:
// `inspect` in phone.tsx reports names that begin with a small one as HTML.
jest.mock('react-native-webview', () => ({
  __esModule: true,
  default: 'WebView',
  WebView: 'WebView',
}))
jest.mock('iamport-react-native', () => ({
  __esModule: true,
  default: { Certification: 'WebView' },
}))
jest.mock('@react-native-community/datetimepicker', () => ({
  __esModule: true,
  default: 'DateTimePicker',
  DateTimePickerAndroid: { open() {} },
}))
jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: () => ({}),
  deleteToken: async () => {},
  getInitialNotification: async () => null,
  // Jest's workers have different process ids, so test files that run in parallel do not register
  // the same device token.
  getToken: async () => `phone-${process.pid}`,
  isDeviceRegisteredForRemoteMessages: () => true,
  onMessage: jest.fn(),
  // The inner function is what the caller gets for unsubscribing.
  onNotificationOpenedApp: () => () => {},
  onTokenRefresh: () => () => {},
  setBackgroundMessageHandler() {},
  subscribeToTopic: async () => {},
  unsubscribeFromTopic: async () => {},
}))
// The three type modules supply the package's real enums, which exist at run time. The functions
// below replace the native calls.
jest.mock('expo-notifications', () => ({
  ...jest.requireActual('expo-notifications/build/NotificationChannelManager.types'),
  ...jest.requireActual('expo-notifications/build/NotificationPermissions.types'),
  ...jest.requireActual('expo-notifications/build/Notifications.types'),
  getPermissionsAsync: async () => ({ granted: true }),
  requestPermissionsAsync: async () => ({ granted: true }),
  // On Android, this would remove all visible messages.
  setBadgeCountAsync: require('react-native').Platform.OS === 'ios' && (async () => true),
  setNotificationChannelAsync: jest.fn(async () => null),
  setNotificationHandler: jest.fn(),
  scheduleNotificationAsync: jest.fn(async ({ identifier }) => identifier),
  cancelScheduledNotificationAsync: async () => {},
  cancelAllScheduledNotificationsAsync: async () => {},
  dismissNotificationAsync: async () => {},
  dismissAllNotificationsAsync: async () => {},
}))
jest.mock('expo-audio', () => ({ setAudioModeAsync: async () => {} }))
jest.mock('expo-contacts', () => ({
  Contact: { getAllDetails: async () => [] },
  ContactField: {},
  getPermissionsAsync: async () => ({ granted: true }),
  requestPermissionsAsync: async () => ({ granted: true }),
}))
// Node's module has functions of the same name, such as `randomUUID`. The global `crypto` is no
// substitute, because engine.js deletes it.
jest.mock('expo-crypto', () => require('node:crypto'))
// Level 34 is Android 14, where exact alarms can need the user's consent. The other values stay
// those of the real package.
jest.mock('expo-device', () => ({ ...jest.requireActual('expo-device'), platformApiLevel: 34 }))
jest.mock('expo-image-manipulator', () => ({ ImageManipulator: {}, SaveFormat: {} }))
// The user grants access but then picks nothing, so code after a choice of picture does not run.
jest.mock('expo-image-picker', () => ({
  launchImageLibraryAsync: async () => ({ canceled: true, assets: null }),
  requestMediaLibraryPermissionsAsync: async () => ({ granted: true }),
}))
jest.mock('expo-media-library', () => ({
  requestPermissionsAsync: jest.fn(async () => ({ granted: true })),
  Asset: { create: async file => ({ id: `saved ${file}` }) },
}))
jest.mock('expo-network', () => ({
  addNetworkStateListener: () => ({ remove() {} }),
  getIpAddressAsync: async () => '127.0.0.1',
}))
// The undetermined status leaves the app free to ask, and the answer is then a refusal, in line
// with the missing advertising id.
jest.mock('expo-tracking-transparency', () => ({
  isAvailable: () => true,
  getAdvertisingId: () => null,
  getTrackingPermissionsAsync: async () => ({ status: 'undetermined' }),
  requestTrackingPermissionsAsync: async () => ({ status: 'denied' }),
}))
// One player serves all calls, so its identity stays the same between renders and effects that
// depend on it do not run again.
jest.mock('expo-video', () => {
  const player = { play() {}, pause() {}, seekBy() {}, addListener: () => ({ remove() {} }) }
  return { useVideoPlayer: () => player, VideoView: 'VideoView' }
})
jest.mock('expo-web-browser', () => ({
  ...jest.requireActual('expo-web-browser'),
  openAuthSessionAsync: async () => ({ type: 'cancel' }),
}))
// Keeps running activities in a set that is exported beside the mocked function, so tests can read
// what the lock screen would show. An activity is in the set from `start` until `end`.
jest.mock('expo-widgets', () => {
  const liveActivities = new Set()
  function start(content) {
    const activity = {
      content,
      // Changes the activity in place, so it stays the same member of the set. After a pause, for
      // example, the set still has one activity, now with `isRunning: false`.
      update: async next => void Object.assign(activity, { content: next }),
      end: async () => void liveActivities.delete(activity),
    }
    liveActivities.add(activity)
    return activity
  }
  // Returns a copy, so a caller can end activities while it loops over them.
  const getInstances = () => [...liveActivities]
  return { liveActivities, createLiveActivity: () => ({ start, getInstances }) }
})
jest.mock('expo-speech', () => ({
  getAvailableVoicesAsync: async () => [{ language: 'en' }],
  speak() {},
  stop: async () => {},
}))

// The app's native module from `modules/sound-alarm`.
if (require('react-native').Platform.OS === 'android')
  globalThis.expo.modules.SoundAlarm = {
    checkDrawOverlaysPermission: async () => false,
    navigateToDrawOverlaysPermission() {},
  }

// There is no layout in these tests, so measuring returns fixed sizes.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => ({
  ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
  // With the row height below, 844 / 48 gives 17 full rows in view, so longer lists render only in
  // part.
  measureParentSize: () => ({ x: 0, y: 0, width: 390, height: 844 }),
  measureFirstChildLayout: () => ({ x: 0, y: 0, width: 390, height: 844 }),
  measureItemLayout: () => ({ x: 0, y: 0, width: 390, height: 48 }),
}))
const { View } = require('react-native')
// `measure` answers with x, y, width, height, pageX and pageY, but `measureInWindow` with the
// window position first. Both therefore describe a view of 100 by 48 at (20, 300); keep them in
// agreement.
View.prototype.measure = answer => answer(0, 0, 100, 48, 20, 300)
View.prototype.measureInWindow = answer => answer(20, 300, 100, 48)

// A frozen screen keeps its last props. The package suspends it, which React can retry forever
// inside `act`.
jest.mock('react-freeze', () => ({
  Freeze: require('react').memo(
    ({ children }) => children,
    (_, { freeze }) => freeze,
  ),
}))
