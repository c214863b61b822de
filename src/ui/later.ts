/** Parts of the kit that no screen uses yet, outside a browser's first download. */
import { colors } from '#/assets/theme'
import { TrafficLightColor } from '#/domain/lights/traffic-light'

export const elevation4 = {
  shadowColor: colors.opacityGray5,
  shadowOffset: { width: 2, height: 10 },
  shadowOpacity: 0.1,
  shadowRadius: 5,
  elevation: 10,
}

export const textShadow30 = {
  textShadowColor: colors.opacityGray20,
  textShadowOffset: { width: 0, height: 4 },
  textShadowRadius: 16,
}

export function mapToTrafficLight(text: string): TrafficLightColor {
  const light = Object.values(TrafficLightColor).find(value => value === text)
  if (!light) throw new Error('invalid traffic light')
  return light
}
