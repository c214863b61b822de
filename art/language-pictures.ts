/*
 * Sorts pictures by interface language, then by name. Small functions build the shared sets, and
 * each language spreads the ones it needs. Order matters for English: `introScreens` comes last so
 * that its six phone screens replace the entries of the same names. French and Indonesian have
 * tracker previews only.
 */
import type { Pictures } from './picture'
import { onPhone } from './screens'
import { toCome } from './stand-in'
import { trackerPreviews } from './trackers'

const introStill = () => toCome(312, 369)
const darkStill = () => toCome(312, 369, 'dark')
const onboardingStill = () => toCome(240, 240)

/**
 * Includes the first dark page, the only dark one that Korean has.
 */
const onboarding = (): Pictures => ({
  introImageContent1: introStill(),
  introImageContent2: introStill(),
  introImageContent3: introStill(),
  introImageContent4Ios: introStill(),
  introImageContent4Aos: introStill(),
  introImageContent5: introStill(),
  introImageContentDark1: darkStill(),
  routineOnboardingContent: onboardingStill(),
  routineTimerOnboardingContent: onboardingStill(),
})

/**
 * Kept apart from `onboarding` so that Korean can leave it out, which matches the stills that
 * `introPages` lists for it.
 */
const darkIntro = (): Pictures => ({
  introImageContentDark2: darkStill(),
  introImageContentDark3: darkStill(),
  introImageContentDark4Ios: darkStill(),
  introImageContentDark4Aos: darkStill(),
  introImageContentDark5: darkStill(),
})

/** Each shows what its page of the introduction speaks of. */
const introScreens: Pictures = {
  introImageContent2: onPhone('occasion', 'light'),
  introImageContentDark2: onPhone('occasion', 'dark'),
  introImageContent3: onPhone('home', 'light'),
  introImageContentDark3: onPhone('home', 'dark'),
  introImageContent5: onPhone('reminder', 'light'),
  introImageContentDark5: onPhone('reminder', 'dark'),
}

/** Pictures with words of one interface language in them. */
export const languagePictures: Record<string, Pictures> = {
  ko: { ...trackerPreviews(251), ...onboarding() },
  ja: { ...trackerPreviews(307), ...onboarding(), ...darkIntro() },
  en: { ...trackerPreviews(346), ...onboarding(), ...darkIntro(), ...introScreens },
  fr: trackerPreviews(346),
  id: trackerPreviews(346),
}
