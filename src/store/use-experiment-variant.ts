import equal from 'fast-deep-equal'
import { useEffect } from 'react'
import { type ExperimentId, parseVariant, reportExperiment } from '#/services/experiments'
import { useAppSelector } from './hooks'

/** How a screen behaves for this installation; `ready` once an arm of the experiment is known. */
export function useExperimentVariant(id: ExperimentId, enabled: boolean) {
  const assignment = useAppSelector(
    ({ sandbox }) => (enabled ? sandbox.experiments.find(given => given.id === id) : undefined),
    equal,
  )
  useEffect(() => {
    if (assignment) reportExperiment(assignment)
  }, [assignment])
  return { variant: parseVariant(assignment?.variant), ready: assignment !== undefined }
}
