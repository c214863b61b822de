/** The picture that the system shows from the tap on the icon until the app has something to show. */
export {
  hideAsync as hideLaunchSplash,
  preventAutoHideAsync as keepLaunchSplash,
} from 'expo-splash-screen'
