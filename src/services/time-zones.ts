import { safeParseJSON } from '#/domain/json'
import { noteTimeZone, type ZoneChange } from '#/domain/routines/alarm-time'
import { kvStorage } from '#/platform/storage'

const TIME_ZONES_KEY = 'timeZones'

/** The time zones in which the phone has been, the present one noted. */
export function keepTimeZones(now: Date): ZoneChange[] {
  const read = safeParseJSON<unknown>(kvStorage.getString(TIME_ZONES_KEY) || '[]')
  const stored: ZoneChange[] = Array.isArray(read) && read.every(Boolean) ? read : []
  const timeZones = noteTimeZone(stored, now)
  if (timeZones !== stored) kvStorage.set(TIME_ZONES_KEY, JSON.stringify(timeZones))
  return timeZones
}
