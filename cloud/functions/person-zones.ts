/** Finds people's time zones by the devices that receive their reminders. */
import type { DocumentSnapshot } from 'firebase-admin/firestore'
import { asDate } from '#/domain/record'
import { activeDevices } from './devices'
import { findProfile, type Get } from './records'
import { isTimeZone, type TimeZone } from './time-zones'

const FIELDS = ['createdAt', 'timeZone', 'isPhone']

const createdAt = (device: DocumentSnapshot) => Number(asDate(device.get('createdAt')))

/**
 * Prefers phones, because tablets and computers can have been left at home. The device that was
 * registered last counts, and devices register again when the person changes time zone.
 */
function zoneOf(devices: DocumentSnapshot[]): string | undefined {
  const telling = devices
    .filter(device => isTimeZone(device.get('timeZone')))
    .sort((one, other) => createdAt(other) - createdAt(one))
  const carried = telling.find(device => device.get('isPhone') === true) ?? telling[0]
  return carried?.get('timeZone')
}

const listDevices = async (uid: string, get: Get): Promise<DocumentSnapshot[]> =>
  (await get(activeDevices(uid).select(...FIELDS))).docs

const ask: Get = query => query.get()

/** Inside a transaction, pass the transaction's `get`. */
export async function findTimeZone(uid: string, get = ask): Promise<TimeZone> {
  const timeZone = zoneOf(await listDevices(uid, get))
  return timeZone ?? (await findProfile(uid))?.timezoneOffset ?? 0
}

/** Whether this change of a device has changed the person's time zone. */
export async function hasMoved(
  uid: string,
  { before, after }: { before: DocumentSnapshot; after: DocumentSnapshot },
): Promise<boolean> {
  const devices = await listDevices(uid, ask)
  const wasTheirs = before.get('userUid') === uid && before.get('isActive') === true
  const others = devices.filter(({ id }) => id !== after.id)
  return zoneOf(devices) !== zoneOf(wasTheirs ? [before, ...others] : others)
}
