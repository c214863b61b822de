/**
 * Generates people from the app's own suggestions, so that the Social tab has content in every
 * language. Their history is as short as the curated lists allow, because each day slows the start.
 */
import { readFileSync } from 'node:fs'
import { RoutineTime } from '#/domain/enums'
import { Language } from '#/domain/language'
import type { Country } from '#/domain/people/country'
import { names } from './crowd-names'
import type { PersonSketch } from './person-sketch'
import type { Face } from './portraits'

const { Morning, Day, Night } = RoutineTime

/** The curated lists require a week of green days. Today is the eighth day. */
const DAYS = 8

/** Title, category and time of day. The first two are the ends of text keys. */
const habits = [
  ['DRINK_A_GLASS_OF_WATER_IN_THE_MORNING', 'HEALTH', Morning],
  ['MAKE_BED_WITHOUT_DELAY', 'LIFE', Morning],
  ['COMPOSE_A_MORNING_PAGE', 'GROWTH', Morning],
  ['WALK_OUTSIDE', 'LEISURE', Day],
  ['POMODORO', 'PRODUCTIVITY', Day],
  ['EVENING_RUNNING', 'HEALTH', Night],
  ['WRITE_A_THANK_YOU_JOURNAL', 'SELF_CARE', Night],
] as const

/** A section needs two people to appear, and nine to fill its list. */
// biome-ignore format: pairs and runs are easier to see
const jobs = [
  ...Array(8).fill('OCCUPATIONS_DEVELOPER'),
  'OCCUPATIONS_DESIGNER', 'OCCUPATIONS_DESIGNER', 'OCCUPATIONS_OFFICE_WORKER', 'OCCUPATIONS_OFFICE_WORKER',
  'JOB_UNDERGRADUATE', 'JOB_UNDERGRADUATE', 'JOB_FREELANCER', 'JOB_FREELANCER', 'JOB_SEEKER', 'JOB_SEEKER',
  'OCCUPATIONS_DEVELOPER', 'JOB_GRADUATE', 'JOB_GRADUATE',
]
const birthYears = [1993, 1996, 1991, 2001, 1998, 1986, 1995, 2003, 1982, 1999, 1977]

/**
 * The popular list shows people of one language and country. So two people of each language live in
 * each of its countries, and all others in the last. The sample account lives in the US.
 */
const countries: Partial<Record<Language, Country[]>> = {
  ko: ['US', 'ETC', 'KR'],
  en: ['ETC', 'KR', 'US'],
}

const inTurn = <Item>(items: readonly Item[], turn: number): Item => items[turn % items.length]

/** People share faces, because drawing each one takes time. */
const faces = Array.from(
  { length: 14 },
  (_, turn): Face => ({
    background: inTurn(['#BDE0E6', '#FCE1C8', '#E4E0F5', '#D6F0D0', '#FBD9DF', '#FFF1B8'], turn),
    skin: inTurn(['#F5D0B3', '#D9A27C', '#EDC09C', '#A9714B'], turn),
    hair: inTurn(['#2A2430', '#5B3420', '#1E1B1A'], turn),
    shirt: inTurn(['#21717F', '#C4602F', '#7D6BB0', '#3C8C55', '#C2476A', '#3A5FA8', '#555'], turn),
    style: inTurn(['long', 'short', 'bun', 'curls', 'cap'] as const, turn),
    glasses: turn % 4 === 1,
  }),
)

const SHARED_FILES = ['common', 'suggestions', 'account']

/** Reads the JSON files, because the tables' modules would also load nineteen calendars. */
function readTexts(language: Language): Record<string, string> {
  const files = language === Language.KO || language === Language.EN ? SHARED_FILES : ['texts']
  const read = (name: string) =>
    readFileSync(
      new URL(`../../../src/localization/tables/${language}/${name}.json`, import.meta.url),
      'utf8',
    )
  return Object.assign({}, ...files.map(name => JSON.parse(read(name))))
}

const english = readTexts(Language.EN)

function invent(language: Language, offset: number): PersonSketch[] {
  const texts = readTexts(language)
  const say = (key: string) => texts[key] || english[key]
  const homes = countries[language] ?? ['US', 'ETC']
  const isMany = names[language].length > jobs.length
  return names[language].map((nickname, index) => {
    const turn = index + offset
    const routines = [turn, turn + 3].map(place => {
      const [title, category, time] = inTurn(habits, place)
      return {
        icon: '✅',
        title: say(`STRINGS_ROUTINE_TITLE_${title}`),
        category: say(`STRINGS_CATEGORY_${category}`),
        time: [time],
      }
    })
    return {
      id: `${language.toLowerCase().replace('-', '_')}_${index + 1}`,
      profile: {
        language,
        country: homes[index >> 1] ?? homes.at(-1),
        nickname,
        introduction: routines[0].title,
        job: isMany && jobs[index] ? say(`SELECT_USER_JOB_SCREEN_${jobs[index]}`) : '',
        // The one person without a job has a private account.
        isPrivate: index === jobs.length,
      },
      birthYear: inTurn(birthYears, index),
      mobile:
        language === Language.KO ? `010-0000-${String(index + 1).padStart(4, '0')}` : undefined,
      face: index % 3 === 2 ? undefined : inTurn(faces, turn),
      days: DAYS,
      diligence: 1,
      doneToday: index % 3,
      routines,
    }
  })
}

export const crowd: PersonSketch[] = Object.values(Language).flatMap(invent)
