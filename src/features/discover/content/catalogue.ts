/*
 * Turns the plain rows of the routine set table into translated cards for the feed, and adds the
 * two promotion cards. Each set row becomes a card with a detail page, and each routine row
 * becomes a routine with default settings. The result is built once and shared by all callers.
 */
import { commonImages } from '#/assets/images'
import { t, translate } from '#/localization/translation'
import { defaultRecurrenceDays } from '#/store/slices/routine-form'
import { SET_CATEGORIES } from './categories'
import type { RoutineSet, RoutineSetRoutineInfo } from './routine-set'
import { ROUTINE_SET_TABLE, type RoutineRow, type SetRow } from './routine-set-table'
import { SONG_TITLE } from './song-title'

/** A key without a text translates to itself. */
const textOrNothing = (key: string) => (translate(key) === key ? '' : translate(key))

function buildRoutine(stem: string, row: RoutineRow): RoutineSetRoutineInfo {
  const [name, icon, category, times, exceptions = {}] = row
  // The description and occasion keys follow the final title key. A row that borrows a title from
  // another set, as '20_MIN_EXERCISE' does, therefore borrows those texts too, unless it names its
  // own description. What remains in settings is spread last below, so it replaces the defaults.
  const { title = stem + name, description = `${title}_CONTENT`, ...settings } = exceptions
  return {
    title: translate(title),
    description: translate(description),
    occasion: textOrNothing(`${title}_OCCASION`),
    category: t(SET_CATEGORIES[category].label),
    icon,
    times,
    shortMemo: '',
    longMemo: '',
    recurrenceDays: defaultRecurrenceDays,
    recurrenceTimes: null,
    isAlarmEnabled: false,
    alarmTime: null,
    ...settings,
  }
}

function buildSet({ id, badge, stem, routineStem, routines, ...row }: SetRow): RoutineSet {
  const title = t(row.title)
  const picture = commonImages[row.picture]
  const categories = row.categories.map(key => ({
    key,
    label: t(SET_CATEGORIES[key].label),
    backgroundColor: SET_CATEGORIES[key].color,
  }))
  // The page gets the categories without their key, which only the card needs for filtering. One
  // picture serves as both the header and the thumbnail.
  const info = {
    title,
    categories: categories.map(({ label, backgroundColor }) => ({ label, backgroundColor })),
    headerSrc: picture,
    introduce: translate(`${stem}_INTRODUCE`),
    requiredTime: translate(row.requiredTime ?? `${stem}_REQUIRED_TIME`),
    routinesInfo: routines.map(routine => buildRoutine(routineStem, routine)),
  }
  return { id, title, badge, categories, thumbnailSrc: picture, contents: { kind: 'set', info } }
}

interface Catalogue {
  RECOMMEND_ROUTINE_SETS: RoutineSet[]
  US_CREATOR_PROMOTION: RoutineSet
  DAYVANTOR_MUSIC_PROMOTION: RoutineSet
}

function build(): Catalogue {
  const title = t('ROUTINE_SET_RECRUIT_CREATOR_TITLE')
  return {
    RECOMMEND_ROUTINE_SETS: ROUTINE_SET_TABLE.map(buildSet),
    US_CREATOR_PROMOTION: {
      id: 'recommend_routine_us_creator_promotion',
      title,
      thumbnailSrc: commonImages.recruitThumbnailImage,
      contents: { kind: 'creator', info: { title, headerSrc: commonImages.recruitHeaderImage } },
    },
    DAYVANTOR_MUSIC_PROMOTION: {
      id: 'recommend_routine_dayvantor_music_promotion',
      title: SONG_TITLE,
      thumbnailSrc: commonImages.musicPromoThumbnail,
      contents: { kind: 'music' },
    },
  }
}

let catalogue: Catalogue | undefined

/** Built on first use, because the language is not known earlier. */
export function getCatalogue(): Catalogue {
  // Later calls return the same objects with the texts of the first build, so a call before the
  // language is known would fix the wrong texts. Callers can compare cards by identity, but a
  // change to one would reach every user of the catalogue.
  catalogue ??= build()
  return catalogue
}
