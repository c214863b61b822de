// Written by `npm run art` from the manifest in art/.

import bookTrackPreviewImage2 from './resources/images/ko/book-track-preview-image-2.png'
import conditionCheckPreviewImage from './resources/images/ko/condition_check_preview.png'
import introImageContent1 from './resources/images/ko/intro-image-content-1.png'
import introImageContent2 from './resources/images/ko/intro-image-content-2.png'
import introImageContent3 from './resources/images/ko/intro-image-content-3.png'
import introImageContent4Aos from './resources/images/ko/intro-image-content-4-aos.png'
import introImageContent4Ios from './resources/images/ko/intro-image-content-4-ios.png'
import introImageContent5 from './resources/images/ko/intro-image-content-5.png'
import introImageContentDark1 from './resources/images/ko/intro-image-content-dark-1.png'
import routineOnboardingContent from './resources/images/ko/routine-onboarding-content.png'
import routineTimerOnboardingContent from './resources/images/ko/routine-timer-onboarding-content.png'
import introFunnelVideoKO1 from './resources/videos/ko/intro_funnel_video_ko_1.mp4'
import introFunnelVideoKO1Dark from './resources/videos/ko/intro_funnel_video_ko_1_dark.mp4'
import introFunnelVideoKO2 from './resources/videos/ko/intro_funnel_video_ko_2.mp4'
import introFunnelVideoKO2Dark from './resources/videos/ko/intro_funnel_video_ko_2_dark.mp4'
import introFunnelVideoKO3 from './resources/videos/ko/intro_funnel_video_ko_3.mp4'
import introFunnelVideoKO3Dark from './resources/videos/ko/intro_funnel_video_ko_3_dark.mp4'
import introFunnelVideoKO4 from './resources/videos/ko/intro_funnel_video_ko_4.mp4'
import introFunnelVideoKO4Dark from './resources/videos/ko/intro_funnel_video_ko_4_dark.mp4'
import introFunnelVideoKO5 from './resources/videos/ko/intro_funnel_video_ko_5.mp4'
import introFunnelVideoKO5Dark from './resources/videos/ko/intro_funnel_video_ko_5_dark.mp4'
import routineOnboardingVideoEN from './resources/videos/ko/routine-onboarding-en.mp4'
import routineOnboardingVideoJA from './resources/videos/ko/routine-onboarding-ja.mp4'
import routineOnboardingVideoKO from './resources/videos/ko/routine-onboarding-ko.mp4'
import routineTimerOnboardingVideoKO from './resources/videos/ko/routine-timer-onboarding-ko.mp4'

/** Pictures and videos made for one interface language. */
export const koImages = {
  routineOnboardingContent,
  routineTimerOnboardingContent,
  bookTrackPreviewImage2,
  conditionCheckPreviewImage,
  introImageContent1,
  introImageContentDark1,
  introImageContent2,
  introImageContent3,
  introImageContent4Ios,
  introImageContent4Aos,
  introImageContent5,
} as const

/**
 * `resources.ts` spreads this object after the shared and Korean pictures, and in a spread a later
 * entry replaces an earlier one, so a name here must not also occur among them. The shorthand
 * entries make each import name the public property name, so renaming an import renames what
 * callers read. The five intro clips come in pairs, with `Dark` after the number for the dark one.
 * The routine clip is here in Korean, Japanese and English. `Resources` is typed after a bundle
 * without videos, so code reaches these through `koResources`, not through the result of
 * `getChangeResource`.
 */
export const koVideos = {
  routineOnboardingVideoKO,
  routineTimerOnboardingVideoKO,
  routineOnboardingVideoJA,
  routineOnboardingVideoEN,
  introFunnelVideoKO1,
  introFunnelVideoKO1Dark,
  introFunnelVideoKO2,
  introFunnelVideoKO2Dark,
  introFunnelVideoKO3,
  introFunnelVideoKO3Dark,
  introFunnelVideoKO4,
  introFunnelVideoKO4Dark,
  introFunnelVideoKO5,
  introFunnelVideoKO5Dark,
} as const
