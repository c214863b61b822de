/** The pictures and videos that show the app itself. `npm run art:capture` takes them. */
import { fileNameOf } from './file-names'

/**
 * The type below is derived from this list, so a language added here also adds two tracker
 * previews and a light and a dark copy of each common picture.
 */
export const pictureLanguages = ['ko', 'ja', 'en', 'fr', 'id'] as const
export type PictureLanguage = (typeof pictureLanguages)[number]

export interface Look {
  language: PictureLanguage
  theme: 'light' | 'dark'
}

export interface Capture extends Look {
  /** Its table in src/assets: 'common' or a language. */
  table: string
  /**
   * Stays the same in a localized copy; there only the look and the file differ.
   */
  name: string
  /** Below src/assets/resources. */
  file: string
  /** Its name in scripts/art/capture/scenes. */
  scene: string
}

const still = (table: string, name: string, scene: string, look: Look): Capture => ({
  ...look,
  table,
  name,
  scene,
  file: `images/${table}/${fileNameOf(name)}`,
})

/**
 * Takes the file stem separately, because video files don't follow the naming rule that
 * `fileNameOf` applies to stills.
 */
const video = (table: string, name: string, stem: string, scene: string, look: Look): Capture => ({
  ...look,
  table,
  name,
  scene,
  file: `videos/${table}/${stem}.mp4`,
})

const light = (language: PictureLanguage): Look => ({ language, theme: 'light' })
const dark = (language: PictureLanguage): Look => ({ language, theme: 'dark' })

/**
 * Gives 12 stills and 10 videos, but only 7 stills for Korean, whose dark stills stop at page 1.
 * Light and dark share a scene and differ in name and look.
 */
function introPages(language: PictureLanguage): Capture[] {
  const stills = ['1', '2', '3', '4Ios', '4Aos', '5'].flatMap(page => [
    still(language, `introImageContent${page}`, `introStill${page}`, light(language)),
    ...(language !== 'ko' || page === '1'
      ? [still(language, `introImageContentDark${page}`, `introStill${page}`, dark(language))]
      : []),
  ])
  const videos = [1, 2, 3, 4, 5].flatMap(page => {
    // Page 2 in Japanese becomes `introFunnelVideoJA2` in `intro_funnel_video_ja_2.mp4`; the dark
    // one adds `Dark` to the name and `_dark` to the stem.
    const name = `introFunnelVideo${language.toUpperCase()}${page}`
    const stem = `intro_funnel_video_${language}_${page}`
    return [
      video(language, name, stem, `introFilm${page}`, light(language)),
      video(language, `${name}Dark`, `${stem}_dark`, `introFilm${page}`, dark(language)),
    ]
  })
  return [...stills, ...videos]
}

/**
 * Light looks only. The dark ones come from `localized`, which goes through `spoken`.
 */
function groupCards(language: PictureLanguage): Capture[] {
  const look = light(language)
  const code = language.toUpperCase()
  return [
    still(language, 'routineOnboardingContent', 'group', look),
    still(language, 'routineTimerOnboardingContent', 'timer', look),
    // All three languages of this video share one table.
    video('ko', `routineOnboardingVideo${code}`, `routine-onboarding-${language}`, 'group', look),
    video(
      language,
      `routineTimerOnboardingVideo${code}`,
      `routine-timer-onboarding-${language}`,
      'timer',
      look,
    ),
  ]
}

/**
 * Languages without an entry use the scene `bookNotes`.
 */
const memoScenes: Partial<Record<PictureLanguage, string>> = {
  ko: 'bookNotesKo',
  ja: 'bookNotesJa',
}

const trackerPreviews = (language: PictureLanguage): Capture[] => [
  still(language, 'bookTrackPreviewImage2', memoScenes[language] ?? 'bookNotes', light(language)),
  still(language, 'conditionCheckPreviewImage', 'conditionCheck', light(language)),
]

/**
 * Taken in light English. `localized` skips exactly that look and adds the other nine of five
 * languages and two themes.
 */
const common = Object.entries({
  editModalImage: 'holdToEdit',
  recurrenceTimesGuideImage: 'holdToSkip',
  toggleImage: 'skipOption',
  bookTrackPreviewImage1: 'bookPages',
  bookTrackPreviewImage3: 'bookCharts',
  timeStampTrackPreviewWeekView: 'timeStamps',
}).map(([name, scene]) => still('common', name, scene, light('en')))

const onboardingLanguages = ['ko', 'ja', 'en'] as const
/**
 * `introPages` stays out of this list because it makes its own dark pictures. In here, each of its
 * entries would get another dark copy.
 */
const spoken = [
  ...onboardingLanguages.flatMap(groupCards),
  ...pictureLanguages.flatMap(trackerPreviews),
]

export const captures: Capture[] = [
  ...common,
  ...spoken,
  ...onboardingLanguages.flatMap(introPages),
]

/**
 * The new look and file must come after the original's fields to replace them. `toggleImage` in
 * dark Japanese goes to `localized/ja-dark/toggle-image.png`. The table is not part of that path,
 * so two originals with the same file name and look would overwrite each other.
 */
const localize = (original: Capture, look: Look): Capture => ({
  ...original,
  ...look,
  file: `localized/${look.language}-${look.theme}/${original.file.split('/').at(-1)}`,
})

/** The same pictures in other languages and themes. The app finds them with `findLocalized`. */
export const localized: Capture[] = [
  ...spoken.map(original => localize(original, dark(original.language))),
  ...common.flatMap(original =>
    pictureLanguages.flatMap(language => [
      ...(language === original.language ? [] : [localize(original, light(language))]),
      localize(original, dark(language)),
    ]),
  ),
]
