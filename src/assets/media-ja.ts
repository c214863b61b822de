// Written by `npm run art` from the manifest in art/.

import bookTrackPreviewImage2 from './resources/images/ja/book-track-preview-image-2.png'
import conditionCheckPreviewImage from './resources/images/ja/condition_check_preview.png'
import introImageContent1 from './resources/images/ja/intro-image-content-1.png'
import introImageContent2 from './resources/images/ja/intro-image-content-2.png'
import introImageContent3 from './resources/images/ja/intro-image-content-3.png'
import introImageContent4Aos from './resources/images/ja/intro-image-content-4-aos.png'
import introImageContent4Ios from './resources/images/ja/intro-image-content-4-ios.png'
import introImageContent5 from './resources/images/ja/intro-image-content-5.png'
import introImageContentDark1 from './resources/images/ja/intro-image-content-dark-1.png'
import introImageContentDark2 from './resources/images/ja/intro-image-content-dark-2.png'
import introImageContentDark3 from './resources/images/ja/intro-image-content-dark-3.png'
import introImageContentDark4Aos from './resources/images/ja/intro-image-content-dark-4-aos.png'
import introImageContentDark4Ios from './resources/images/ja/intro-image-content-dark-4-ios.png'
import introImageContentDark5 from './resources/images/ja/intro-image-content-dark-5.png'
import routineOnboardingContent from './resources/images/ja/routine-onboarding-content.png'
import routineTimerOnboardingContent from './resources/images/ja/routine-timer-onboarding-content.png'
import introFunnelVideoJA1 from './resources/videos/ja/intro_funnel_video_ja_1.mp4'
import introFunnelVideoJA1Dark from './resources/videos/ja/intro_funnel_video_ja_1_dark.mp4'
import introFunnelVideoJA2 from './resources/videos/ja/intro_funnel_video_ja_2.mp4'
import introFunnelVideoJA2Dark from './resources/videos/ja/intro_funnel_video_ja_2_dark.mp4'
import introFunnelVideoJA3 from './resources/videos/ja/intro_funnel_video_ja_3.mp4'
import introFunnelVideoJA3Dark from './resources/videos/ja/intro_funnel_video_ja_3_dark.mp4'
import introFunnelVideoJA4 from './resources/videos/ja/intro_funnel_video_ja_4.mp4'
import introFunnelVideoJA4Dark from './resources/videos/ja/intro_funnel_video_ja_4_dark.mp4'
import introFunnelVideoJA5 from './resources/videos/ja/intro_funnel_video_ja_5.mp4'
import introFunnelVideoJA5Dark from './resources/videos/ja/intro_funnel_video_ja_5_dark.mp4'
import routineTimerOnboardingVideoJA from './resources/videos/ja/routine-timer-onboarding-ja.mp4'

/** Pictures and videos made for one interface language. */
export const jaImages = {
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
 * Matches `enVideos` entry for entry, but the language code is part of each name, as in
 * `introFunnelVideoJA1` and `introFunnelVideoEN1`. Code that switches language therefore can't
 * read the same member from both objects, as it can with `jaImages` and `enImages`, and has to map
 * the names itself. Intro videos come in pairs, plain and `Dark`, and have no entry in
 * `localized`. The timer video's dark version is found there instead, under `'ja-dark'`, with this
 * member's value as the map key. `as const` makes the members read-only for the type checker but
 * doesn't freeze the object at run time.
 */
export const jaVideos = {
  routineTimerOnboardingVideoJA,
  introFunnelVideoJA1,
  introFunnelVideoJA1Dark,
  introFunnelVideoJA2,
  introFunnelVideoJA2Dark,
  introFunnelVideoJA3,
  introFunnelVideoJA3Dark,
  introFunnelVideoJA4,
  introFunnelVideoJA4Dark,
  introFunnelVideoJA5,
  introFunnelVideoJA5Dark,
} as const
