/** The app's widgets on the phone's home screen. They are native code, so browsers have none. */
import { keepOutsideCall } from './outside-services'
import type { WidgetConfiguration } from './widgets-types'

export const redrawWidgets = (): void => keepOutsideCall('widgets', 'redraw')

/** The widgets that the user has placed. Only iOS reports them. */
export const getWidgetConfigurations = async (): Promise<WidgetConfiguration[]> => []

/** Whether a widget has recorded something since the last call. */
export const takeWidgetChange = async (): Promise<boolean> => false
