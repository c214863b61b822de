export interface Video {
  /** File stem in the language's folder. */
  file: string
  width: number
  height: number
  final: boolean
}

const pages = [1, 2, 3, 4, 5]

const introPages = (language: string): Record<string, Video> =>
  Object.fromEntries(
    ['', 'Dark'].flatMap(theme =>
      pages.map(page => [
        `introFunnelVideo${language.toUpperCase()}${page}${theme}`,
        {
          file: `intro_funnel_video_${language}_${page}${theme && '_dark'}`,
          width: 684,
          height: 810,
          final: false,
        },
      ]),
    ),
  )

const onboarding = (file: string): Video => ({ file, width: 720, height: 720, final: false })

/** The videos by the folder they lie in; the routine onboarding's three languages share one. */
export const videos: Record<string, Record<string, Video>> = {
  ko: {
    ...introPages('ko'),
    routineTimerOnboardingVideoKO: onboarding('routine-timer-onboarding-ko'),
    routineOnboardingVideoKO: onboarding('routine-onboarding-ko'),
    routineOnboardingVideoJA: onboarding('routine-onboarding-ja'),
    routineOnboardingVideoEN: onboarding('routine-onboarding-en'),
  },
  ja: {
    ...introPages('ja'),
    routineTimerOnboardingVideoJA: onboarding('routine-timer-onboarding-ja'),
  },
  en: {
    ...introPages('en'),
    routineTimerOnboardingVideoEN: onboarding('routine-timer-onboarding-en'),
  },
}
