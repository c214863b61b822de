import equal from 'fast-deep-equal'
import { useEffect } from 'react'
import { type ExperimentId, parseVariant, reportExperiment } from '#/services/experiments'
import { useAppSelector } from './hooks'

/** This installation's variant of an experiment. `ready` is false until it is known. */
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
