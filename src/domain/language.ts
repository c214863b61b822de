/**
 * Lists the language and weekday codes and finds the member for an unknown value. Matches are
 * exact, so `EN` or `zh` finds no language and gives undefined, while an unknown weekday becomes
 * Sunday.
 */
export enum Language {
  KO = 'ko',
  EN = 'en',
  JA = 'ja',
  FR = 'fr',
  ES = 'es',
  VI = 'vi',
  ID = 'id',
  DE = 'de',
  TH = 'th',
  PT = 'pt',
  ZH_Hans = 'zh-Hans',
  ZH_Hant = 'zh-Hant',
  SV = 'sv',
  IT = 'it',
  NL = 'nl',
  MS = 'ms',
  NB = 'nb',
  PL = 'pl',
  DA = 'da',
}

const languages = Object.values(Language)

export const findLanguage = (code: unknown): Language | undefined =>
  languages.find(language => language === code)

export enum DayOfTheWeek {
  Sunday = 'SU',
  Monday = 'MO',
  Tuesday = 'TU',
  Wednesday = 'WE',
  Thursday = 'TH',
  Friday = 'FR',
  Saturday = 'SA',
}

/**
 * The declaration order of the enum sets the numbers 0 to 6 in `formatDayOfTheWeek`, so members
 * must not be reordered.
 */
const weekdays = Object.values(DayOfTheWeek)

export const parseDayOfTheWeek = (text: unknown): DayOfTheWeek =>
  weekdays.find(day => day === text) ?? DayOfTheWeek.Sunday

/** From 0 for Sunday to 6 for Saturday. Unknown days count as Sunday. */
export const formatDayOfTheWeek = (day: unknown): number =>
  Math.max(0, weekdays.indexOf(day as DayOfTheWeek))
