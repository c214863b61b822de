import type { Screens } from './back-button-types'

/** On phones, the navigator and the dialogs handle the button themselves. */
export const handleBackButton = (_screens: Screens) => ({ follow() {}, begin() {} })
