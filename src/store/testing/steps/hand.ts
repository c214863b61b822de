import type { Chance } from '#/store/testing/chance'
import type { Phone } from '#/store/testing/phone-apart'

/** What a step needs. */
export interface Hand {
  phone: Phone
  /** Names of this phone's own items begin with this letter. */
  letter: 'a' | 'b'
  /** An unused name. */
  name: string
  /** Yesterday and today, by the phone's clock. */
  days: Date[]
  /** Each step has its own, so that a phone's answers do not influence later steps. */
  chance: Chance
}

/** Does something on the phone and, if that was possible, records it in the intentions. */
export type Step = (hand: Hand) => Promise<unknown>
export type Steps = Record<string, Step>
