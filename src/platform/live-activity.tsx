/** The group timer on an iPhone's lock screen and island. Android and the browser have neither. */
import type { RoutineTimerActivityState } from './live-activity-types'

/** Ends all others first. Answers with the new one's id, or with nothing where there are none. */
export const startNewRoutineTimerLiveActivity = async (
  _state: RoutineTimerActivityState,
): Promise<string | undefined> => undefined

export async function updateRoutineTimerLiveActivity(
  _id: string,
  _state: RoutineTimerActivityState,
): Promise<void> {}

export async function endAllRoutineTimerLiveActivity(): Promise<void> {}
