/**
 * The devices that receive push messages. A registration belongs to the session that created it.
 * When the session ends, the cloud stops sending, and the device drops its push token.
 */

import { getTimeZone } from '#/domain/dates'
import { safeParseJSON } from '#/domain/json'
import { PushToken } from '#/domain/people/push-token'
import { currentUser, getSessionStart } from '#/platform/accounts'
import {
  database,
  getDocsFromServer,
  orderBy,
  query,
  runTransaction,
  setDoc,
  updateDoc,
  where,
} from '#/platform/documents'
import { dropPushToken } from '#/platform/push'
import { kvStorage } from '#/platform/storage'
import { untilCloudAnswers } from './answers'
import { reported } from './calls'
import { collectionAt, documentAt, find, list } from './records'

type Registration = Pick<PushToken, 'userUid' | 'token' | 'signedInAt'>

export const PUSH_REGISTRATION_KEY = 'pushRegistration'

let registration = safeParseJSON<Registration>(kvStorage.getString(PUSH_REGISTRATION_KEY))

function keepRegistration(next: Registration | null): void {
  registration = next
  if (next) kvStorage.set(PUSH_REGISTRATION_KEY, JSON.stringify(next))
  else kvStorage.delete(PUSH_REGISTRATION_KEY)
}

const documentOf = ({ token }: Pick<Registration, 'token'>) => documentAt(`push_tokens/${token}`)

export class PushTokenRepository {
  /** Registers this device, or updates its user, session and time zone. */
  async findOrCreate(device: PushToken): Promise<PushToken> {
    const signedInAt = await getSessionStart()
    const token = device.copyWith({ id: device.token, signedInAt })
    const stored = await find('PushTokenRepository.getById', PushToken, documentOf(token))
    keepRegistration({ userUid: token.userUid, token: token.token, signedInAt })
    const isSame = (['userUid', 'timeZone', 'signedInAt'] as const).every(
      field => stored?.[field] === token[field],
    )
    if (stored?.isActive && isSame) return stored
    const write = setDoc(documentOf(token), token.data(), { merge: true })
    await reported('PushTokenRepository.create', write)
    return token
  }

  /** Call this when the session may have changed, for example after a new password. */
  async renew(): Promise<void> {
    if (!registration || registration.userUid !== currentUser()?.uid) return
    const signedInAt = await getSessionStart()
    if (registration.signedInAt === signedInAt) return
    keepRegistration({ ...registration, signedInAt })
    await reported(
      'PushTokenRepository.renew',
      updateDoc(documentOf(registration), { signedInAt, updatedAt: new Date() }),
    )
  }

  /** Reminders follow the time zone of the device that was registered last. */
  async registerAgain(): Promise<void> {
    if (!registration || registration.userUid !== currentUser()?.uid) return
    const now = new Date()
    await reported(
      'PushTokenRepository.registerAgain',
      updateDoc(documentOf(registration), {
        timeZone: getTimeZone(),
        createdAt: now,
        updatedAt: now,
      }),
    )
  }

  /** Whether one of the person's phones reports its time zone. Fails offline. */
  async hasPhone(userUid: string): Promise<boolean> {
    const active = query(
      collectionAt('push_tokens'),
      where('userUid', '==', userUid),
      where('isActive', '==', true),
      orderBy('createdAt', 'desc'),
    )
    const label = 'PushTokenRepository.listByUserUid'
    const devices = await list(label, PushToken, active, getDocsFromServer)
    return devices.some(({ isPhone, timeZone }) => isPhone && timeZone)
  }

  /** Waits for the network. The cloud would refuse this after the person has signed out. */
  async delete(): Promise<void> {
    const known = registration
    if (!known) return
    await untilCloudAnswers()
    if (known.userUid !== currentUser()?.uid) return
    const deletion = runTransaction(database, async transaction => {
      transaction.delete(documentOf(known))
    })
    await reported('PushTokenRepository.delete', deletion)
  }

  /** Call this when nobody is signed in, and again if it fails. */
  async dropAddress(): Promise<void> {
    if (!registration) return
    await dropPushToken()
    keepRegistration(null)
  }
}
