/** Logging in with Google, Apple, Facebook, Kakao and LINE, and out again. */
import type { Logins, Provider, ProviderName } from './logins'
import { sdks } from './sdks'
import { askStandIn } from './stand-in'

/** Null when the person cancels. Fails where neither the provider nor a stand-in is at hand. */
export function logInWith<Name extends ProviderName>(name: Name): Promise<Logins[Name] | null> {
  const sdk: Provider<Name> | undefined = sdks[name]
  return sdk ? sdk.logIn() : askStandIn(name)
}

/** Forgets every provider's login on this phone. Never fails: most of them have none. */
export async function signOutFromProviders(): Promise<void> {
  await Promise.allSettled(Object.values(sdks).map(sdk => sdk.logOut()))
}
