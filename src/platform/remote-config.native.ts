/** The phones' side of `remote-config.ts`; keep the two lists equal. */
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
