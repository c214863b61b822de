import { resourceRef } from '#/assets/resources'
import { inBackground } from '#/platform/background'
import { holdPicture } from '#/platform/held-pictures'
import { untilLoaded } from '#/services/until-loaded'
import { isLightTheme } from '#/ui/colors'

const dark = isLightTheme ? '' : 'Dark'

/** The pictures that new users see up to their first green light, in order of appearance. */
const coming = [
  'pelkoHeartIcon',
  'pushIcon',
  'pelkoBasicIcon2x',
  'leftHeartPelko',
  'pelkoCheckIcon',
  `routineShoppingOnboardingBackground${dark}`,
  'pelkoCelebrateIcon2xNew',
  'pelkoBasicIcon',
  `shortMemoIcon${dark}`,
  `longMemoIcon${dark}`,
  'pelkoCheeringSmall',
  'streakDaysGreenLight',
  'streakFire',
  'streakTrafficLightItem',
] as const

/** Preloads the pictures, in case the network fails during the questionnaire. */
export function fetchComingPictures(): void {
  for (const name of coming) inBackground(untilLoaded(() => holdPicture(resourceRef.current[name])))
}
