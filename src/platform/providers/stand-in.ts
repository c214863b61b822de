/** Where no provider is set up, a page of the local cloud plays its part. A hosted project has none. */
import { settings } from '#/platform/settings'
import type { StandInAnswers } from './logins'
import { askPage } from './page-window'

/** Null when the person cancels. Call it in the press itself, or a browser blocks the window. */
export async function askStandIn<Name extends keyof StandInAnswers>(
  name: Name,
): Promise<StandInAnswers[Name] | null> {
  if (!settings.localCloud) throw new Error(`This build has no key for ${name}.`)
  const { host, services } = settings.localCloud
  return JSON.parse((await askPage(`http://${host}:${services}/stand-ins/${name}`)) ?? 'null')
}
