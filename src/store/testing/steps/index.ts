/** The random steps that a person takes on a phone. */
import type { Intentions } from '#/store/testing/intentions'
import { arranging } from './arranging'
import type { Hand, Step, Steps } from './hand'
import { journaling } from './journaling'
import { recording } from './recording'
import { writing } from './writing'

const disturbing: Steps = {
  loseSession: ({ phone }) => phone.loseSession(),
  restart: ({ phone }) => phone.restart(),
}

export function createSteps(intended: Intentions, start: Date): Step {
  const kinds = [writing(intended), arranging(intended), recording(intended, start)]
  const rareKinds = [journaling(intended), disturbing]
  return (hand: Hand) => {
    const { chance } = hand
    const steps = chance([...kinds, ...kinds, ...rareKinds])
    return chance(Object.values(steps))(hand)
  }
}
