/**
 * Settings that the operators can change without a release: the client's own functions and its
 * instance. `remote-config.native.ts` exports the same names: keep the two lists equal.
 */
import { getInstallations } from 'firebase/installations'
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
  // Otherwise, the client would request an installation id from a public server.
  replaceCloudComponent(cloudApp, 'installations-internal', {
    getId: async () => 'local',
    getToken: async () => 'local',
  })
} else {
  // The client needs this component, but tree shaking drops the import that would register it.
  getInstallations(cloudApp)
}

export const remoteConfig = getRemoteConfig(cloudApp)
