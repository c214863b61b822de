import {
  connectFunctionsEmulator,
  getFunctions,
  httpsCallable,
} from '@react-native-firebase/functions'
import { cloudApp } from './cloud-app.native'
import { settings } from './settings'

const functions = getFunctions(cloudApp, settings.region)

if (settings.localCloud) {
  connectFunctionsEmulator(functions, settings.localCloud.host, settings.localCloud.services)
}

export const call = <Answer = unknown>(
  name: string,
  payload?: unknown,
): Promise<{ data: Answer }> => httpsCallable<unknown, Answer>(functions, name)(payload)
