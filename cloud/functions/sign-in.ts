/** Account details for the sign-in screens, and tokens for providers without built-in support. */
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

/** The account that a person of an external provider signs in to. */
interface ProviderLink {
  provider: ProvenProvider
  providerUserId: string
  userUid: string
  linkedAt: Date
  /** Verified by the provider. */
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
 * Somebody can sign up with another person's address and link their own provider. After the owner
 * of the address has reset the password by email, a link only works if its provider has verified
 * the same address.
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

/** Whether an email or a linked provider has verified the address. */
export const isAddressProven = async ({ uid, email, emailVerified, providerData }: UserRecord) =>
  emailVerified ||
  providerData.some(way => way.providerId !== 'password' && way.email === email) ||
  (await findLink(uid))?.email === email

/** The account service lists only the providers that it supports itself. */
async function findProviderIds(account: UserRecord): Promise<string[]> {
  const link = await findLink(account.uid)
  return link && opens(link, account)
    ? [link.provider]
    : account.providerData.map(({ providerId }) => providerId)
}

/**
 * An abandoned sign-up leaves an account without a profile, which would block its address and
 * provider. Withdrawn accounts have no profile either, but are kept.
 */
async function discardIfUnfinished(uid: string): Promise<boolean> {
  const [account, profile] = await Promise.all([orNobody(accounts.getUser(uid)), userAt(uid).get()])
  if (account?.disabled || profile.exists) return false
  await Promise.all([deletePictures(uid), deleteFound(links.where('userUid', '==', uid))])
  await accounts.deleteUser(uid).catch(nullOn('auth/user-not-found'))
  return true
}

export const discardUnfinishedAccount = ownCall(noInput, discardIfUnfinished)

/** A token stays valid for up to an hour after its session has ended. */
const isSessionOf = ({ uid, signedInAt }: Caller, account: UserRecord | null): boolean =>
  uid !== undefined && uid === account?.uid && signedInAt! >= lockedOutBefore(account)

/** Only the provider proves who somebody is, not the address and the account in the input. */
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
    const occupied = (holder: string) => ({ token: '', isEmailOccupied: true, uid: holder })
    if (known && uid && uid !== known.userUid) {
      const mayMove = uid === caller.uid && (await discardIfUnfinished(known.userUid))
      if (!mayMove) return occupied(known.userUid)
      known = undefined
    }

    // The account with this person's default id can belong to somebody else by now.
    const newUid = isLockedOut && former.userUid === id ? `${id}-${randomUUID()}` : id
    const userUid = known?.userUid ?? uid ?? newUid
    if (!known) {
      const account = await orNobody(accounts.getUser(userUid))
      if (uid && !isSessionOf(caller, account))
        throw new HttpsError('permission-denied', 'Only the signed-in account can be linked.')
      const holder = person.email ? await findByEmail(person.email) : null
      if (holder && holder.uid !== userUid) return occupied(holder.uid)

      const details = { email: person.email, displayName: nickname ?? undefined }
      if (!account)
        // A simultaneous call may have created it.
        await accounts
          .createUser({ uid: userUid, ...details })
          .catch(nullOn('auth/uid-already-exists'))
      else if (!account.email && person.email) await accounts.updateUser(userUid, details)
      const linkedAt = new Date()
      const link = { provider, providerUserId: person.id, userUid, linkedAt, email }
      await links.doc(id).set(link satisfies ProviderLink)
    }
    const token = await accounts.createCustomToken(userUid)
    return { token, isEmailOccupied: false, uid: userUid }
  },
)

/** LINE provides no email address, so the account gets one made from the person's LINE id. */
export const updateAuthEmail = ownCall(fields({ email }), async (uid, { email: address }) => {
  const link = await findLink(uid)
  if (link?.provider !== SignInProvider.line || address !== getLineAuthEmail(link.providerUserId))
    throw new HttpsError('permission-denied', 'This is not the address of the LINE account.')
  const holder = await findByEmail(address)
  if (holder && holder.uid !== uid)
    throw new HttpsError('already-exists', 'The address belongs to another account.')
  await accounts.updateUser(uid, { email: address })
})

/** Finds nobody if it is the caller's own address, perhaps since a sign-up that lost its answer. */
export const getUserByEmail = openCall(fields({ email }), async ({ email: address }, caller) => {
  const account = await findByEmail(address)
  if (!account || account.uid === caller.uid) return { user: null }
  const providerData = (await findProviderIds(account)).map(providerId => ({ providerId }))
  return { user: { disabled: account.disabled, providerData } }
})

/** Accepts any text. Invalid addresses are reported when the password email is sent. */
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
