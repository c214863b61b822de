/** The picture that the system shows while the app starts. */
export {
  hideAsync as hideLaunchSplash,
  preventAutoHideAsync as keepLaunchSplash,
} from 'expo-splash-screen'
