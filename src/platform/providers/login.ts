/** Logging in with Google, Apple, Facebook, Kakao and LINE, and out again. */
import { settings } from '#/platform/settings'
import type { Logins, Provider, ProviderName } from './logins'
import { sdks } from './sdks'
import { askStandIn } from './stand-in'

/** A browser has no provider's package, nor has a phone whose build lacks the key. */
export const canLogInWith = (name: ProviderName): boolean =>
  name in sdks || Boolean(settings.localCloud)

/** Null when the person cancels. Fails where neither the provider nor a stand-in is at hand. */
export function logInWith<Name extends ProviderName>(name: Name): Promise<Logins[Name] | null> {
  const sdk: Provider<Name> | undefined = sdks[name]
  return sdk ? sdk.logIn() : askStandIn(name)
}

/** Forgets every provider's login on this phone. Never fails: most of them have none. */
export async function signOutFromProviders(): Promise<void> {
  await Promise.allSettled(Object.values(sdks).map(sdk => sdk.logOut()))
}
