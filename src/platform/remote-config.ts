/**
 * Values that the operators change without a release: the client's own functions, and the instance
 * they work on. `remote-config.native.ts` offers the same names; keep the two lists equal.
 */
import { getRemoteConfig } from 'firebase/remote-config'
import { cloudApp } from './cloud-app'
import { replaceCloudComponent } from './cloud-component'
import { settings } from './settings'

export {
  activate,
  fetchAndActivate,
  getAll,
  getBoolean,
  getString,
  onConfigUpdate,
} from 'firebase/remote-config'

if (settings.localCloud) {
  const { host, services } = settings.localCloud
  Object.assign(globalThis, { FIREBASE_REMOTE_CONFIG_URL_BASE: `http://${host}:${services}` })
  // The client would ask a public address for this browser's identity.
  replaceCloudComponent(cloudApp, 'installations-internal', {
    getId: async () => 'local',
    getToken: async () => 'local',
  })
}

export const remoteConfig = getRemoteConfig(cloudApp)
