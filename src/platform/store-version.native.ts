import { applicationId } from 'expo-application'
import { device } from './device'
import { settings } from './settings'

async function askAppStore(): Promise<unknown> {
  const answer = await fetch(`https://itunes.apple.com/lookup?bundleId=${applicationId}`)
  return (await answer.json()).results?.[0]?.version
}

/** The Play Store has no API for this. The version is in the data of the app's page. */
async function askPlayStore(): Promise<unknown> {
  const answer = await fetch(`https://play.google.com/store/apps/details?id=${applicationId}&hl=en`)
  return /\[\[\["(\d+(?:\.\d+)+)"\]\]/.exec(await answer.text())?.[1]
}

export async function getLatestStoreVersion(): Promise<string> {
  // A build for the local cloud is in no store.
  if (settings.localCloud) return ''
  const version = await (device.system === 'ios' ? askAppStore() : askPlayStore()).catch(() => '')
  return typeof version === 'string' ? version : ''
}
