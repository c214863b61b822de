import { device } from '#/platform/device'
import { remoteConfigRepository } from '#/services/remote-config'
import type { AppStore } from '#/store/create-store'
import { experimentsInitialized, isExperimentsInitializedUpdated } from '#/store/slices/sandbox'
import { isVersionBelow } from './version'

/** Never fails, and takes five seconds at most: without the network the last known values hold. */
export async function loadRemoteSettings(
  { dispatch }: AppStore,
  requireUpdate: () => void,
): Promise<void> {
  await remoteConfigRepository.initialize()
  // First, because the experiments let the first screen in.
  if (isVersionBelow(device.appVersion, remoteConfigRepository.getMinimumRequiredVersion()))
    requireUpdate()
  dispatch(experimentsInitialized(remoteConfigRepository.getSandboxExperiments()))
  dispatch(isExperimentsInitializedUpdated(true))
}
