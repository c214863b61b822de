/**
 * How much the cloud stores, counted as JavaScript counts a text's length. The access rules refuse
 * more, so that nobody's documents weigh on others, and the kit's inputs end there. Generous: what
 * the app writes by itself stays far below.
 */
import { PICTURE_ADDRESS } from './people/picture-address'
import { LONGEST } from './people/profile-form'

/** What is typed into a field of one line, such as a title. */
export const LONGEST_LINE = 500
/** What is typed into a field of many lines: a memo, or one answer of a diary. */
export const LONGEST_TEXT = 10_000
/** A web address. */
export const LONGEST_ADDRESS = 2_000
/** Where an input ends. A longer text from before this bound may stay, and get shorter. */
export const longestInput = (isMultiline = false, held = ''): number =>
  Math.max(isMultiline ? LONGEST_TEXT : LONGEST_LINE, held.length)

/** What is written to somebody else by hand. */
export const LONGEST_MESSAGE = 20
/** The questions that a diary can ask. */
export const MOST_QUESTIONS = 25
/** What a diary holds, with the questions that another phone added or deleted on its day. */
export const MOST_ANSWERS = 35

/** Between any two of a list's entries: a thousand empty ones take room too, wherever they are read. */
export const SEPARATOR = ','.padEnd(20)

/** A list's entries count together, and so do the names and values of a map, or of a list's maps. */
export type Bound =
  | { text: number }
  | { list: number }
  /** `moment` names the one value that is a time. */
  | { map: number; moment?: string }
  | { maps: number }
  /** A web address, wholly of this pattern, or nothing. */
  | { address: string }

/** Where two phones wrote at once, both texts stay. */
const line: Bound = { text: 2 * LONGEST_LINE }
const text: Bound = { text: 2 * LONGEST_TEXT }
const choices: Bound = { list: 2_000 }
/** Some two thousand routines. */
const items: Bound = { list: 120_000 }
export const answers: Bound = { maps: 120_000 }

/** All values of a document that are not named below, together: flags, numbers, ids. */
export const MOST_VALUES = 4_000

/** Fields by their names, which mean the same in every kind of document. */
export const fieldBounds: Partial<Record<string, Bound>> = {
  title: line,
  occasion: line,
  reason: text,
  shortMemo: line,
  longMemo: text,
  retrospect: text,
  memo: text,
  items: answers,

  category: choices,
  time: choices,
  emotions: choices,
  recurrenceDay: choices,
  recurrenceMonthDay: choices,
  recurrenceMonth: choices,
  orderedIds: items,
  routines: items,
  timerInfo: { map: 60_000 },

  nickname: { text: LONGEST.nickname },
  introduction: line,
  job: line,
  profileImage: { address: PICTURE_ADDRESS },
  urls: { map: LONGEST_ADDRESS + 2 * LONGEST_LINE },
  interactionFlag: { map: 4_000, moment: 'habitTableOnboardingCompletedTime' },
  /** For its owner alone, so it stands elsewhere. */
  blockedUserUids: { list: 0 },

  content: { text: LONGEST_LINE },
  extra: { map: 1_000 },
}
