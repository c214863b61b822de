import { TrafficLightColor } from '#/domain/traffic-light'
import { gray10, LIGHT_COLORS } from '#/ui/colors'

export const TrafficLightStatus = TrafficLightColor
export type TrafficLightStatus = TrafficLightColor

/** The lights shine alike in both themes. */
const backgrounds: Partial<Record<string, string>> = {
  [TrafficLightStatus.red]: LIGHT_COLORS.lightRed40,
  [TrafficLightStatus.yellow]: LIGHT_COLORS.lightYellow40,
  [TrafficLightStatus.green]: LIGHT_COLORS.routineGreen60,
}

export const getColors = (status: string) => ({ background: backgrounds[status] ?? gray10 })

export function mapToTrafficLight(text: string): TrafficLightStatus {
  const status = Object.values(TrafficLightStatus).find(value => value === text)
  if (!status) throw new Error('invalid traffic light')
  return status
}
