import type { Screens } from './back-button-types'

/** Here the navigator and the dialogs hear the button by themselves. */
export const handleBackButton = (_screens: Screens) => ({ follow() {}, begin() {} })
