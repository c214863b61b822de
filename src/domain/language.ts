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

const weekdays = Object.values(DayOfTheWeek)

export const parseDayOfTheWeek = (text: unknown): DayOfTheWeek =>
  weekdays.find(day => day === text) ?? DayOfTheWeek.Sunday

/** The weekday's number, Sunday 0 to Saturday 6; anything unknown counts as Sunday. */
export const formatDayOfTheWeek = (day: unknown): number =>
  Math.max(0, weekdays.indexOf(day as DayOfTheWeek))
