import { connectFunctionsEmulator, getFunctions, httpsCallable } from 'firebase/functions'
import { cloudApp } from './cloud-app'
import { settings } from './settings'

const functions = getFunctions(cloudApp, settings.region)

if (settings.localCloud) {
  connectFunctionsEmulator(functions, settings.localCloud.host, settings.localCloud.services)
}

/** Calls a server function by name. The answer is in `data`. */
export const call = <Answer = unknown>(
  name: string,
  payload?: unknown,
): Promise<{ data: Answer }> => httpsCallable<unknown, Answer>(functions, name)(payload)
