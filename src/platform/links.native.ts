import { Linking } from 'react-native'
import { hasRestarted } from './restart-note'

export const ownOrigin: string | undefined = undefined

export const initialPath: string = '/'

export const getInitialUrl = async (): Promise<string | null> =>
  hasRestarted ? null : Linking.getInitialURL()

export function onUrl(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url))
  return () => subscription.remove()
}

export async function openUrl(url: string): Promise<void> {
  await Linking.openURL(url)
}

export const hasAppSettings: boolean = true
export const openAppSettings = (): Promise<void> => Linking.openSettings()
