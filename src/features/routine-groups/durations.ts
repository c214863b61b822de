import { splitSeconds } from '#/domain/routines/group-run'
import { t } from '#/localization/translation'

/** "1m 30s". By default 0 shows as one minute, since a routine set to 0 runs for a minute. */
export function formatTimerDuration(total: number, emptyText = `1${t('COMMON_MINUTES')}`): string {
  const { hours, minutes, seconds } = splitSeconds(total)
  const parts = [
    hours && `${hours}${t('COMMON_HOUR')}`,
    minutes && `${minutes}${t('COMMON_MINUTES')}`,
    seconds && `${seconds}${t('COMMON_SECONDS')}`,
  ]
  return parts.filter(Boolean).join(' ') || emptyText
}

export const formatTakenTime = (seconds: number): string =>
  formatTimerDuration(seconds, `0${t('COMMON_SECONDS')}`)

/** "(-20s)" */
export const formatDifference = (actual: number, planned: number): string =>
  `(${actual < planned ? '-' : '+'}${formatTakenTime(Math.abs(actual - planned))})`
