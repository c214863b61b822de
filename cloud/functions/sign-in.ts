/** Accounts as the sign-in screens see them, and tokens for providers that the cloud does not know. */
import { randomUUID } from 'node:crypto'
import type { UserRecord } from 'firebase-admin/auth'
import type { DocumentSnapshot } from 'firebase-admin/firestore'
import { HttpsError } from 'firebase-functions/v2/https'
import { getLineAuthEmail, SignInProvider } from '#/domain/people/sign-in'
import { type Caller, openCall, ownCall } from './calls'
import { accountId, email, fields, noInput, oneOf, orNull, text } from './input'
import { deletePictures } from './pictures'
import { type ProvenProvider, provePerson } from './provider-proof'
import { deleteFound, userAt } from './records'
import { lockedOutBefore } from './sessions'
import { accounts, database } from './setup'

/** Which account a person of an outside provider signs into. */
interface ProviderLink {
  provider: ProvenProvider
  providerUserId: string
  userUid: string
  linkedAt: Date
  /** The address that the provider vouches for. */
  email: string | null
}

const links = database.collection('provider_links')

const nullOn = (code: string) => (error: { code?: string }) => {
  if (error.code === code) return null
  throw error
}

const orNobody = (account: Promise<UserRecord>): Promise<UserRecord | null> =>
  account.catch(nullOn('auth/user-not-found'))

const findByEmail = (address: string) => orNobody(accounts.getUserByEmail(address))

/**
 * Somebody can sign up with an address that is not theirs, and link their own way in. Once the
 * address's owner has set a new password by mail, only whoever the provider knows by that same
 * address still comes in.
 */
const opens = ({ linkedAt, email }: ProviderLink, account: UserRecord | null): boolean =>
  linkedAt >= lockedOutBefore(account) || email === account?.email

const readLink = (stored: DocumentSnapshot): ProviderLink | undefined =>
  stored.exists
    ? { ...(stored.data() as ProviderLink), linkedAt: stored.get('linkedAt').toDate() }
    : undefined

async function findLink(userUid: string): Promise<ProviderLink | undefined> {
  const { docs } = await links.where('userUid', '==', userUid).limit(1).get()
  return docs[0] && readLink(docs[0])
}

/** By a mail, or by the provider that its person comes through. */
export const isAddressProven = async ({ uid, email, emailVerified, providerData }: UserRecord) =>
  emailVerified ||
  providerData.some(way => way.providerId !== 'password' && way.email === email) ||
  (await findLink(uid))?.email === email

/** The cloud lists only the providers that it knows itself. */
async function findProviderIds(account: UserRecord): Promise<string[]> {
  const link = await findLink(account.uid)
  return link && opens(link, account)
    ? [link.provider]
    : account.providerData.map(({ providerId }) => providerId)
}

/**
 * A sign-up that was given up leaves an account without a profile, which would keep its address and
 * provider from their owner. A withdrawn account has no profile either, and stays.
 */
async function discardIfUnfinished(uid: string): Promise<boolean> {
  const [account, profile] = await Promise.all([orNobody(accounts.getUser(uid)), userAt(uid).get()])
  if (account?.disabled || profile.exists) return false
  await Promise.all([deletePictures(uid), deleteFound(links.where('userUid', '==', uid))])
  await accounts.deleteUser(uid).catch(nullOn('auth/user-not-found'))
  return true
}

export const discardUnfinishedAccount = ownCall(noInput, discardIfUnfinished)

/**
 * Anybody can sign up with any address. For whom a provider knows by it, the account is theirs, and every
 * earlier way into it ends, as the account service does it for the providers that it knows.
 */
async function handOver({ uid, email, providerData }: UserRecord): Promise<void> {
  const ways = providerData.map(({ providerId }) => providerId)
  await accounts.updateUser(uid, {
    // It may have been changed to somebody else's meanwhile, which nobody has proven.
    email,
    emailVerified: true,
    // An account that loses its password loses its address. A new one ends all sessions.
    password: randomUUID(),
    providersToUnlink: ways.filter(way => way !== 'password'),
  })
}

/** A token is good for an hour, also after its session was ended. */
const isSessionOf = ({ uid, signedInAt }: Caller, account: UserRecord | null): boolean =>
  uid !== undefined && uid === account?.uid && signedInAt! >= lockedOutBefore(account)

/** The provider vouches for the person; the address and the account that the caller names do not. */
export const createCustomAuthTokenV2 = openCall(
  fields({
    provider: oneOf<ProvenProvider>(SignInProvider.kakao, SignInProvider.line),
    accessToken: text,
    uid: orNull(accountId),
    nickname: orNull(text),
  }),
  async ({ provider, accessToken, uid, nickname }, caller) => {
    const person = await provePerson(provider, accessToken)
    const id = `${provider}-${person.id}`
    const email = person.email ?? null
    const former = readLink(await links.doc(id).get())
    const isLockedOut = former && !opens(former, await orNobody(accounts.getUser(former.userUid)))
    let known = isLockedOut ? undefined : former
    const refused = { token: '', isEmailOccupied: true, isTakenOver: false }
    const occupied = (holder: string) => ({ ...refused, uid: holder })
    if (known && uid && uid !== known.userUid) {
      const mayMove = uid === caller.uid && (await discardIfUnfinished(known.userUid))
      if (!mayMove) return occupied(known.userUid)
      known = undefined
    }

    // The account that was named after this person can have become somebody else's.
    const newUid = isLockedOut && former.userUid === id ? `${id}-${randomUUID()}` : id
    let userUid = known?.userUid ?? uid ?? newUid
    let isTakenOver = false
    if (!known) {
      const account = await orNobody(accounts.getUser(userUid))
      if (uid && !isSessionOf(caller, account))
        throw new HttpsError('permission-denied', 'Only the signed-in account can be linked.')
      const holder = person.email ? await findByEmail(person.email) : null
      isTakenOver = holder !== null && holder.uid !== userUid
      const details = { email: person.email, displayName: nickname ?? undefined }
      if (holder && isTakenOver) {
        if (uid || (await isAddressProven(holder))) return occupied(holder.uid)
        userUid = holder.uid
        await handOver(holder)
      } else if (!account)
        // A second call at the same moment may have made it.
        await accounts
          .createUser({ uid: userUid, ...details })
          .catch(nullOn('auth/uid-already-exists'))
      else if (!account.email && person.email) await accounts.updateUser(userUid, details)
      const linkedAt = new Date()
      const link = { provider, providerUserId: person.id, userUid, linkedAt, email }
      await links.doc(id).set(link satisfies ProviderLink)
    }
    const token = await accounts.createCustomToken(userUid)
    return { token, isEmailOccupied: false, isTakenOver, uid: userUid }
  },
)

/** LINE tells no address, so that of the account follows the person's id there. */
export const updateAuthEmail = ownCall(fields({ email }), async (uid, { email: address }) => {
  const link = await findLink(uid)
  if (link?.provider !== SignInProvider.line || address !== getLineAuthEmail(link.providerUserId))
    throw new HttpsError('permission-denied', 'This is not the address of the LINE account.')
  const holder = await findByEmail(address)
  if (holder && holder.uid !== uid)
    throw new HttpsError('already-exists', 'The address belongs to another account.')
  await accounts.updateUser(uid, { email: address })
})

export const getUserByEmail = openCall(fields({ email }), async ({ email: address }) => {
  const account = await findByEmail(address)
  if (!account) return { user: null }
  const providerData = (await findProviderIds(account)).map(providerId => ({ providerId }))
  const isProven = await isAddressProven(account)
  return { user: { disabled: account.disabled, providerData, isProven } }
})

/** Takes any text: that it is no address is for the password mail to say. */
export const checkAuthenticationDisabled = openCall(
  fields({ email: text }),
  async ({ email: address }) => {
    const account = await findByEmail(address).catch(nullOn('auth/invalid-email'))
    return { disabled: account?.disabled ?? false }
  },
)

export const getSignInProviderId = openCall(fields({ uid: accountId }), async ({ uid }) => {
  const account = await orNobody(accounts.getUser(uid))
  return (account && (await findProviderIds(account))[0]) ?? ''
})
