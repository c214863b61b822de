import { kvStorage } from '#/platform/storage'
import type { AppDispatch } from '#/store/create-store'
import { shouldNavigateToGreenLightStreakUpdated } from '#/store/slices/traffic-light'

/** True once anything was recorded on this phone: from then on a green day is celebrated. */
export const SHOULD_RENDER_GREEN_LIGHT_STREAK = 'SHOULD_RENDER_GREEN_LIGHT_STREAK'

/** Begins every record action. */
export function markFirstRecord(dispatch: AppDispatch): void {
  if (kvStorage.getBoolean(SHOULD_RENDER_GREEN_LIGHT_STREAK)) return
  kvStorage.set(SHOULD_RENDER_GREEN_LIGHT_STREAK, true)
  dispatch(shouldNavigateToGreenLightStreakUpdated(true))
}
