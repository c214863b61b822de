import { SHOULD_RENDER_GREEN_LIGHT_STREAK } from '#/features/traffic-lights/streak/marks'
import { kvStorage } from '#/platform/storage'
import type { AppDispatch } from '#/store/create-store'
import { shouldNavigateToGreenLightStreakUpdated } from '#/store/slices/traffic-light'

/** Call before every action that can turn a day green, but not before one that removes a record. */
export function markFirstRecord(dispatch: AppDispatch): void {
  if (kvStorage.getBoolean(SHOULD_RENDER_GREEN_LIGHT_STREAK)) return
  kvStorage.set(SHOULD_RENDER_GREEN_LIGHT_STREAK, true)
  dispatch(shouldNavigateToGreenLightStreakUpdated(true))
}
