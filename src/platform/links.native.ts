import { Linking } from 'react-native'

export const ownOrigin: string | undefined = undefined

export const getInitialUrl = (): Promise<string | null> => Linking.getInitialURL()

export function onUrl(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url))
  return () => subscription.remove()
}

export async function openUrl(url: string): Promise<void> {
  await Linking.openURL(url)
}

export const hasAppSettings: boolean = true
export const openAppSettings = (): Promise<void> => Linking.openSettings()
