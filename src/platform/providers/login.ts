/** Signs users in and out with Google, Apple, Facebook, Kakao and LINE. */
import { settings } from '#/platform/settings'
import type { Logins, Provider, ProviderName } from './logins'
import { sdks } from './sdks'
import { askStandIn } from './stand-in'

/** The providers' SDKs are missing in browsers and in builds without their keys. */
export const canLogInWith = (name: ProviderName): boolean =>
  name in sdks || Boolean(settings.localCloud)

/** Null if the user cancels. Fails if there is neither an SDK nor a stand-in for it. */
export function logInWith<Name extends ProviderName>(name: Name): Promise<Logins[Name] | null> {
  const sdk: Provider<Name> | undefined = sdks[name]
  return sdk ? sdk.logIn() : askStandIn(name)
}

/** Signs out of all providers on this device. Never fails, although most have no session. */
export async function signOutFromProviders(): Promise<void> {
  await Promise.allSettled(Object.values(sdks).map(sdk => sdk.logOut()))
}
