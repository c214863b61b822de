/**
 * Limits for stored data, in the units of JavaScript's `length`. The access rules reject anything
 * longer, so that nobody's documents slow down other people's apps. The limits are generous: what
 * the app writes on its own stays far below them.
 */
import { PICTURE_ADDRESS } from './people/picture-address'
import { LONGEST } from './people/profile-form'

/** For single-line inputs, such as a title. */
export const LONGEST_LINE = 500
/** For multi-line inputs: a memo, or one answer of a diary. */
export const LONGEST_TEXT = 10_000
export const LONGEST_ADDRESS = 2_000
/** The limit of an input. A text that is already longer can stay or get shorter. */
export const longestInput = (isMultiline = false, held = ''): number =>
  Math.max(isMultiline ? LONGEST_TEXT : LONGEST_LINE, held.length)

/** For messages that people write to each other. */
export const LONGEST_MESSAGE = 20
export const MOST_QUESTIONS = 25
/** Includes questions that another device has added or deleted on the same day. */
export const MOST_ANSWERS = 35

/** Counted between the entries of a list, because even empty entries take up space. */
export const SEPARATOR = ','.padEnd(20)

/** In lists, maps and lists of maps, the limit is for all entries, names and values together. */
export type Bound =
  | { text: number }
  | { list: number }
  /** `moment` names the only value that is a time. */
  | { map: number; moment?: string }
  | { maps: number }
  /** A URL that matches the whole pattern, or an empty text. */
  | { address: string }

/** Twice the input's limit: if two devices write at the same time, both texts are kept. */
const line: Bound = { text: 2 * LONGEST_LINE }
const text: Bound = { text: 2 * LONGEST_TEXT }
const choices: Bound = { list: 2_000 }
/** About 2,000 routines. */
const items: Bound = { list: 120_000 }
export const answers: Bound = { maps: 120_000 }

/** For all other values of a document together, such as flags, numbers and ids. */
export const MOST_VALUES = 4_000

/** By field name. A name means the same in every kind of document. */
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
  /** Private, so it is stored elsewhere. */
  blockedUserUids: { list: 0 },

  content: { text: LONGEST_LINE },
  extra: { map: 1_000 },
}
