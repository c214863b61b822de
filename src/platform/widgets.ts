/** The app's widgets on the phone's home screen. They are native code; a browser has none. */
import { keepOutsideCall } from './outside-services'
import type { WidgetConfiguration } from './widgets-types'

/** Asks all widgets to draw themselves anew. */
export const redrawWidgets = (): void => keepOutsideCall('widgets', 'redraw')

/** The widgets that the person has placed; only iOS tells. */
export const getWidgetConfigurations = async (): Promise<WidgetConfiguration[]> => []

/** Whether a widget recorded something since the last question. */
export const takeWidgetChange = async (): Promise<boolean> => false
