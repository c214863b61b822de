/** What the app chooses once per run, and may differ by now. */
import { askForLightTheme, isLightTheme } from '#/assets/theme'
import { getTimeZone } from '#/domain/dates'

const LONGEST_START = 60_000

const startedAt = Date.now()
const firstTimeZone = getTimeZone()

/** Days in memory are midnights of the time zone in which the app started. */
const hasOtherTimeZone = (): boolean => getTimeZone() !== firstTimeZone

export const isOutdated = (): boolean => isLightTheme !== askForLightTheme() || hasOtherTimeZone()

/**
 * Android may have started the script for a message, hours before anybody opens the app. An ordinary
 * start is never outdated, or the app might restart without end.
 */
export const wasOutdatedBeforeShown = (): boolean =>
  Date.now() - startedAt > LONGEST_START && isOutdated()
