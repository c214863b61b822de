import { device } from '#/platform/device'
import { remoteConfigRepository } from '#/services/remote-config'
import type { AppStore } from '#/store/create-store'
import { experimentsInitialized, isExperimentsInitializedUpdated } from '#/store/slices/sandbox'
import { isVersionBelow } from './version'

/** Never fails. After five seconds without a network, the cached values apply. */
export async function loadRemoteSettings(
  { dispatch }: AppStore,
  requireUpdate: () => void,
): Promise<void> {
  await remoteConfigRepository.initialize()
  // Must come first, because the first screen opens as soon as the experiments are known.
  if (isVersionBelow(device.appVersion, remoteConfigRepository.getMinimumRequiredVersion()))
    requireUpdate()
  dispatch(experimentsInitialized(remoteConfigRepository.getSandboxExperiments()))
  dispatch(isExperimentsInitializedUpdated(true))
}
