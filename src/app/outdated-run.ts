/** Detects changes of the theme and time zone, which the app reads only once per run. */
import { askForLightTheme, isLightTheme } from '#/assets/theme'
import { getTimeZone } from '#/domain/dates'

const LONGEST_START = 60_000

const startedAt = Date.now()
const firstTimeZone = getTimeZone()

/** Days in memory are midnights in the time zone of the app's start. */
const hasOtherTimeZone = (): boolean => getTimeZone() !== firstTimeZone

export const isOutdated = (): boolean => isLightTheme !== askForLightTheme() || hasOtherTimeZone()

/**
 * Android can start the script for a message, hours before the person opens the app. A normal start
 * never counts as outdated, because the app could otherwise restart endlessly.
 */
export const wasOutdatedBeforeShown = (): boolean =>
  Date.now() - startedAt > LONGEST_START && isOutdated()
