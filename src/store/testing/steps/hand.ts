import type { Chance } from '#/store/testing/chance'
import type { Phone } from '#/store/testing/phone-apart'

/** Who does a step, and with what. */
export interface Hand {
  phone: Phone
  /** The phone's letter, with which the names of its own things begin. */
  letter: 'a' | 'b'
  /** Nothing else has this name yet. */
  name: string
  /** Yesterday and today, by the phone's clock. */
  days: Date[]
  /** Each step has its own, so that what a phone answers changes no later step. */
  chance: Chance
}

/** Told to the phone, and to the person's intentions if the phone knew what it was about. */
export type Step = (hand: Hand) => Promise<unknown>
export type Steps = Record<string, Step>
