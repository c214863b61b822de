import { requireOptionalNativeModule } from 'expo'
import { Platform } from 'react-native'
import type { WidgetConfiguration } from './widgets-types'

const PERFORMED_KEY = 'ios_widget_performed'

const widgetKit = requireOptionalNativeModule<{
  reloadAll(): void
  configurations(): Promise<WidgetConfiguration[]>
}>('WidgetKit')

const sharedDefaults = requireOptionalNativeModule<{
  getValue(key: string): Promise<unknown>
  removeValue(key: string): void
}>('SharedUserDefaults')

const androidWidgets = requireOptionalNativeModule<{
  sendWidgetUpdateIntent(): void
  getShouldHomeTableItemRefresh(): Promise<unknown>
  removeShouldHomeTableItemRefresh(): void
}>('AndroidAppWidget')

export function redrawWidgets(): void {
  if (Platform.OS === 'ios') widgetKit?.reloadAll()
  else androidWidgets?.sendWidgetUpdateIntent()
}

export const getWidgetConfigurations = async (): Promise<WidgetConfiguration[]> =>
  (await widgetKit?.configurations()) ?? []

export async function takeWidgetChange(): Promise<boolean> {
  if (Platform.OS === 'ios') {
    const performed = Boolean(await sharedDefaults?.getValue(PERFORMED_KEY))
    if (performed) sharedDefaults?.removeValue(PERFORMED_KEY)
    return performed
  }
  const performed = Boolean(await androidWidgets?.getShouldHomeTableItemRefresh())
  if (performed) androidWidgets?.removeShouldHomeTableItemRefresh()
  return performed
}
