import { type Pictures, toCome } from './picture'

export const backgroundsPictures: Pictures = {
  celebrateBackground: toCome(210, 45),
  restBackground: toCome(390, 164),
  restBackgroundDark: toCome(390, 164),
  routineShoppingOnboardingBackground: toCome(390, 844),
  introStep4Background: toCome(360, 544),
  bayTreeLeft: toCome(56, 56),
  bayTreeRight: toCome(56, 56),
}
