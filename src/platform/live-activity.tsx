/** The group timer on an iPhone's lock screen and Dynamic Island. Other devices have neither. */
import type { RoutineTimerActivityState } from './live-activity-types'

/** Ends all other activities first. Resolves to the new one's id, or undefined if unsupported. */
export const startNewRoutineTimerLiveActivity = async (
  _state: RoutineTimerActivityState,
): Promise<string | undefined> => undefined

export async function updateRoutineTimerLiveActivity(
  _id: string,
  _state: RoutineTimerActivityState,
): Promise<void> {}

export async function endAllRoutineTimerLiveActivity(): Promise<void> {}
