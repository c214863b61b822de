/** Communication with the widgets on the phone's home screen. */
import { reportError } from '#/platform/diagnostics'
import { kvStorage } from '#/platform/storage'
import { getWidgetConfigurations, redrawWidgets } from '#/platform/widgets'
import type { WidgetConfiguration } from '#/platform/widgets-types'
import { trackEvent } from './analytics'
import { EventNames } from './analytics-names'

/** Call this after every write that can change what a widget shows. Never fails. */
export function refreshAppWidgets(): void {
  try {
    redrawWidgets()
  } catch (error) {
    // An error thrown here would reach the caller right after its write and make that look failed,
    // so it is only reported.
    reportError(error, 'refreshAppWidgets')
  }
}

const kinds: Record<string, string> = {
  RoutineListWidget: 'Routine List Widget',
  CircularProgressBarWidget: 'Circular Progress Bar Widget',
  TrafficLightsMonthlyCalendarWidget: 'Traffic Lights Monthly Calendar Widget',
  TrafficLightsWeeklyCalendarWidget: 'Traffic Lights Weekly Calendar Widget',
  GoalDdayWidget: 'Goal D-day Widget',
}

const families: Record<string, string> = {
  systemSmall: 'system small',
  systemMedium: 'system medium',
  systemLarge: 'system large',
  systemExtraLarge: 'system extra large',
  accessoryCircular: 'accessory circular',
  accessoryCorner: 'accessory corner',
  accessoryRectangular: 'accessory rectangular',
  accessoryInline: 'accessory inline',
}

/**
 * An unknown kind is reported as the routine list and an unknown family as small. For example,
 * 'GoalDdayWidget' with 'systemMedium' becomes 'Goal D-day Widget system medium'.
 */
const formatIOSWidgetInfo = ({ kind, family }: WidgetConfiguration): string =>
  `${kinds[kind] ?? kinds.RoutineListWidget} ${families[family] ?? families.systemSmall}`

/**
 * Holds the configurations last reported, as JSON text.
 */
const IOS_WIDGET_CONFIGS = 'IOS_WIDGET_CONFIGS'

/** Reports which widgets the user has placed, if they have changed. */
export async function trackWidgetConfigurations(): Promise<void> {
  const configurations = await getWidgetConfigurations()
  // Texts are compared, so the same widgets in another order count as a change.
  const text = JSON.stringify(configurations)
  // An empty list leaves the stored text alone. If the user removes all widgets and later places
  // the same ones again, no second event is sent.
  if (configurations.length === 0 || text === kvStorage.getString(IOS_WIDGET_CONFIGS)) return
  // Stored so that the next call with the same widgets stops above.
  kvStorage.set(IOS_WIDGET_CONFIGS, text)
  const widgetInfos = configurations.map(formatIOSWidgetInfo)
  trackEvent({ eventName: EventNames.change_ios_widget_infos, data: { widgetInfos } })
}
