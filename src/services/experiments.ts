import { kvStorage } from '#/platform/storage'
import { identifyUserProperty, trackExperimentActivation } from './analytics'
import type { SandboxExperiment } from './remote-config'

export enum ExperimentId {
  EX108_ONBOARDING_TARGET = 'ex108_onboarding_target',
  EX109_INTRO_FUNNEL = 'ex109_intro_funnel',
}

export enum ExperimentVariant {
  BASELINE,
  A,
  B,
  C,
  D,
}

const variants = ['baseline', 'a', 'b', 'c', 'd']

/** Unknown variants count as the baseline. */
export const parseVariant = (text: string | undefined): ExperimentVariant =>
  Math.max(ExperimentVariant.BASELINE, variants.indexOf(text ?? ''))

/** Reports the user's variant to analytics, so that events can be split by it. */
export function reportExperiment({ id, variant }: SandboxExperiment): void {
  identifyUserProperty({ set: { [`experiment-${id}`]: variant } })
  trackExperimentActivation(id)
  kvStorage.set(id, variant)
}
