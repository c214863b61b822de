/** The native counterpart of `remote-config.ts`. Keep the two lists of exports equal. */
import { getRemoteConfig } from '@react-native-firebase/remote-config'
import { cloudApp } from './cloud-app.native'

export {
  activate,
  fetchAndActivate,
  getAll,
  getBoolean,
  getString,
  onConfigUpdate,
} from '@react-native-firebase/remote-config'

export const remoteConfig = getRemoteConfig(cloudApp)
