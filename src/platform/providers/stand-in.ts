/** The local cloud's pages that replace providers without keys. Hosted projects have none. */
import { settings } from '#/platform/settings'
import type { StandInAnswers } from './logins'
import { askPage } from './page-window'

/** Null if the user cancels. Call it directly in a press handler, or browsers block the window. */
export async function askStandIn<Name extends keyof StandInAnswers>(
  name: Name,
): Promise<StandInAnswers[Name] | null> {
  if (!settings.localCloud) throw new Error(`This build has no key for ${name}.`)
  const { host, services } = settings.localCloud
  return JSON.parse((await askPage(`http://${host}:${services}/stand-ins/${name}`)) ?? 'null')
}
