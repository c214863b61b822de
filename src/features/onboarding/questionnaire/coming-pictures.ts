import { resourceRef } from '#/assets/resources'
import { inBackground } from '#/platform/background'
import { holdPicture } from '#/platform/held-pictures'
import { untilLoaded } from '#/services/until-loaded'
import { isLightTheme } from '#/ui/colors'

const dark = isLightTheme ? '' : 'Dark'

/** What shows between the first question and the first green light, in that order. */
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

/** The network may go while a newcomer answers. */
export function fetchComingPictures(): void {
  for (const name of coming) inBackground(untilLoaded(() => holdPicture(resourceRef.current[name])))
}
