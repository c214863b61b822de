import { type Pictures, toCome } from './picture'

export const streakPictures: Pictures = {
  streakFire: toCome(160, 160),
  streakGrayFire: toCome(160, 160),
  streakTrafficLightItem: toCome(160, 160),
  streakDaysGreenLight: toCome(160, 160),
  streakShield: toCome(120, 120),
  streakShieldCheck: toCome(120, 120),
}
