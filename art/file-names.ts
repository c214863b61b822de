/** Pictures whose file name cannot be derived from their name. */
const ownNames: Record<string, string> = {
  downArrowIcon: 'down-arrow.png',
  introStep4Background: 'intro-step4-background.png',
  leftHeartPelko: 'left-heart-pelko-2x.png',
  logoIcon: 'logo.png',
  logoDarkIcon: 'logo-dark.png',
  vornaMouseIcon: 'ic-vorna-mouse.png',
  vornaKeyboardIcon: 'ic-vorna-keyboard.png',
  pelkoBasicIcon2x: 'pelko-basic-icon-2x.png',
  pelkoCelebrateIcon2xNew: 'pelko-celebration-smile-icon2x-new.png',
  pelkoCelebrateIcon3xNew: 'pelko-celebration-smile-icon3x-new.png',
  pelkoDefault: 'pelko-default-2x.png',
  pelkoHeartIcon: 'pelko-heart-icon2x.png',
  pelkoReviewImage: 'pelko-review-image-2x.png',
  pelkoTipIcon2x: 'pelko-tip-icon-2x.png',
  pelkoWarningSmall2x: 'pelko-warning-small-2x.png',
  recurrenceTimesGuideImage: 'recurrence_times_guide_image.png',
  restBackground: 'rest-background2x.png',
  restBackgroundDark: 'rest-background2x-dark.png',
  step2GraphImage: 'step2-graph-image.png',
  timeStampTrackPreviewWeekView: 'time-stamp-track-preview-week-view-2x.png',
  viralContentLifeStyleImage: 'viral-content-lifestyle-image.png',
  musicPromoDetail: 'recommendRoutine/music-promo-quorin.jpg',
  musicPromoSinger: 'recommendRoutine/music-promo-singer.jpg',
  conditionCheckPreviewImage: 'condition_check_preview.png',
}

/**
 * The first part matches any name with that beginning; the second needs the whole name.
 */
const inDiscoverFolder =
  /^(musicPromo|recruit)|^(ghostViralThumbnail|plumetEmoji|tarselCaffeineEmoji|challenge100DaysEmoji)$/

/** Puts hyphens between words and numbers, except before a final scale such as 2x or 3x. */
const hyphenated = (name: string): string =>
  name
    .replace(/(?<=.)([A-Z])/g, '-$1')
    .replace(/(?<=[A-Za-z])(\d+)(?!\d|x$)/g, '-$1')
    .replace(/(?<=\d)(?=[a-z])(?!x$)/g, '-')
    .toLowerCase()

/**
 * Tries the fixed names first, then the routine sets, then the general rule.
 */
export const fileNameOf = (name: string): string => {
  // A fixed name skips the folder test below, so an entry for the discover folder has to include
  // the folder itself.
  if (ownNames[name]) return ownNames[name]
  // Only the part after the prefix is hyphenated: an ending of `NightWalk` gives
  // `recommend-night-walk-routine.png`. With nothing after the prefix there is no match, and the
  // general rule applies.
  const routineSet = /^recommendRoutineImage(.+)$/.exec(name)
  if (routineSet) return `recommendRoutine/recommend-${hyphenated(routineSet[1])}-routine.png`
  // `introImageContentDark4Ios` becomes `intro-image-content-dark-4-ios.png`, and
  // `challenge100DaysEmoji` becomes `recommendRoutine/challenge-100-days-emoji.png`.
  return `${inDiscoverFolder.test(name) ? 'recommendRoutine/' : ''}${hyphenated(name)}.png`
}
