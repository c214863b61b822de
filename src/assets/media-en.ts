// Written by `npm run art` from the manifest in art/.

import bookTrackPreviewImage2 from './resources/images/en/book-track-preview-image-2.png'
import conditionCheckPreviewImage from './resources/images/en/condition_check_preview.png'
import introImageContent1 from './resources/images/en/intro-image-content-1.png'
import introImageContent2 from './resources/images/en/intro-image-content-2.png'
import introImageContent3 from './resources/images/en/intro-image-content-3.png'
import introImageContent4Aos from './resources/images/en/intro-image-content-4-aos.png'
import introImageContent4Ios from './resources/images/en/intro-image-content-4-ios.png'
import introImageContent5 from './resources/images/en/intro-image-content-5.png'
import introImageContentDark1 from './resources/images/en/intro-image-content-dark-1.png'
import introImageContentDark2 from './resources/images/en/intro-image-content-dark-2.png'
import introImageContentDark3 from './resources/images/en/intro-image-content-dark-3.png'
import introImageContentDark4Aos from './resources/images/en/intro-image-content-dark-4-aos.png'
import introImageContentDark4Ios from './resources/images/en/intro-image-content-dark-4-ios.png'
import introImageContentDark5 from './resources/images/en/intro-image-content-dark-5.png'
import routineOnboardingContent from './resources/images/en/routine-onboarding-content.png'
import routineTimerOnboardingContent from './resources/images/en/routine-timer-onboarding-content.png'
import introFunnelVideoEN1 from './resources/videos/en/intro_funnel_video_en_1.mp4'
import introFunnelVideoEN1Dark from './resources/videos/en/intro_funnel_video_en_1_dark.mp4'
import introFunnelVideoEN2 from './resources/videos/en/intro_funnel_video_en_2.mp4'
import introFunnelVideoEN2Dark from './resources/videos/en/intro_funnel_video_en_2_dark.mp4'
import introFunnelVideoEN3 from './resources/videos/en/intro_funnel_video_en_3.mp4'
import introFunnelVideoEN3Dark from './resources/videos/en/intro_funnel_video_en_3_dark.mp4'
import introFunnelVideoEN4 from './resources/videos/en/intro_funnel_video_en_4.mp4'
import introFunnelVideoEN4Dark from './resources/videos/en/intro_funnel_video_en_4_dark.mp4'
import introFunnelVideoEN5 from './resources/videos/en/intro_funnel_video_en_5.mp4'
import introFunnelVideoEN5Dark from './resources/videos/en/intro_funnel_video_en_5_dark.mp4'
import routineTimerOnboardingVideoEN from './resources/videos/en/routine-timer-onboarding-en.mp4'

/** Pictures and videos made for one interface language. */
export const enImages = {
  routineOnboardingContent,
  routineTimerOnboardingContent,
  bookTrackPreviewImage2,
  conditionCheckPreviewImage,
  introImageContent1,
  introImageContentDark1,
  introImageContent2,
  introImageContentDark2,
  introImageContent3,
  introImageContentDark3,
  introImageContent4Ios,
  introImageContentDark4Ios,
  introImageContent4Aos,
  introImageContentDark4Aos,
  introImageContent5,
  introImageContentDark5,
} as const

/**
 * Two ways of handling the dark theme meet here. The numbered intro videos carry their dark
 * version as a separate `Dark` member, so the code that shows them has to choose between the two.
 * The timer video has one member, and its value is a key of the `localized` map: looking it up and
 * reading `'en-dark'` gives the file from `localized/en-dark`, while `'en-light'` gives undefined,
 * so a caller needs this value as the fallback. Renaming or dropping that member breaks
 * `localized`. The English video for `routineOnboardingVideoEN` isn't in this object; `localized`
 * takes it from `koVideos`.
 */
export const enVideos = {
  routineTimerOnboardingVideoEN,
  introFunnelVideoEN1,
  introFunnelVideoEN1Dark,
  introFunnelVideoEN2,
  introFunnelVideoEN2Dark,
  introFunnelVideoEN3,
  introFunnelVideoEN3Dark,
  introFunnelVideoEN4,
  introFunnelVideoEN4Dark,
  introFunnelVideoEN5,
  introFunnelVideoEN5Dark,
} as const
