/*
 * Maps the status of a light to its background colour and its translated name.
 */
import { TrafficLightColor } from '#/domain/lights/traffic-light'
import { type TranslationKey, t } from '#/localization/translation'
import { gray10, LIGHT_COLORS } from '#/ui/colors'

export const TrafficLightStatus = TrafficLightColor
/**
 * A type and a value can share a name, so one import serves both uses.
 */
export type TrafficLightStatus = TrafficLightColor

/** The lights have the same colours in both themes. */
const backgrounds: Partial<Record<string, string>> = {
  [TrafficLightStatus.red]: LIGHT_COLORS.lightRed40,
  [TrafficLightStatus.yellow]: LIGHT_COLORS.lightYellow40,
  [TrafficLightStatus.green]: LIGHT_COLORS.routineGreen60,
}

/**
 * Accepts any string. A status outside the map gets `gray10`, which `Light` also checks to choose
 * its text colour.
 */
export const getColors = (status: string) => ({ background: backgrounds[status] ?? gray10 })

const names: Partial<Record<string, TranslationKey>> = {
  [TrafficLightStatus.red]: 'HOME_SCREEN_HOME_FIRST_YELLOW_LIGHT_MODAL_STANDARD_LABEL1',
  [TrafficLightStatus.yellow]: 'HOME_SCREEN_HOME_FIRST_YELLOW_LIGHT_MODAL_STANDARD_LABEL2',
  [TrafficLightStatus.green]: 'HOME_SCREEN_HOME_FIRST_YELLOW_LIGHT_MODAL_STANDARD_LABEL3',
}

/** The colour's name for screen readers. */
export function getLightName(status: string): string {
  const key = names[status]
  // Translates on each call, so no text is fixed when the module loads.
  return key ? t(key) : ''
}
