/** What a person sets in their own profile, on several phones. */
import equal from 'fast-deep-equal'
import { changedFields, type FieldEdit, joinEdits, pickFields } from '#/domain/changes'
import { isEditedSince, type Stamp, type Stamped, withEdits } from '#/domain/last-edits'
import {
  blankPrivates,
  type InteractionFlag,
  type ProfileUrls,
  UserProfile,
} from '#/domain/people/user-profile'
import type { StoredValues } from '#/domain/record'
import { readRecords } from '#/domain/routines/record-lists'
import type { DocumentReference, Unsubscribe } from '#/platform/documents'
import { isSafePicture } from '#/services/pictures'
import { type Kept, OptimisticEdits, rewrite } from './optimistic-edits'
import { documentAt } from './records'

type Nested<Name extends string, Map> = {
  [Key in keyof Map & string as `${Name}.${Key}`]?: Map[Key]
}

/** Some of a profile's fields; single flags and links are named with a dot. */
export type ProfileChanges = { userUid: string } & Partial<
  Pick<UserProfile, Exclude<keyof UserProfile, 'id' | 'userUid' | 'data' | 'publicData'>>
> &
  Nested<'interactionFlag', InteractionFlag> &
  Nested<'urls', ProfileUrls>

/** The profile with such changes. */
export const withChanges = (profile: UserProfile, changes: Partial<ProfileChanges>): UserProfile =>
  profile.copyWith({
    urls: {
      instagram: changes['urls.instagram'] ?? profile.urls.instagram,
      externalUrl: changes['urls.externalUrl'] ?? profile.urls.externalUrl,
    },
    ...changes,
  })

/** Of a field, or of one in a map, named with a dot. */
const valueAt = (profile: UserProfile, name: string) =>
  name.split('.').reduce<unknown>((found, part) => (found as StoredValues)[part], profile.data())

export const profileAt = (userUid: string): DocumentReference => documentAt(`users/${userUid}`)

/** Empty values are left out: "" clears a public field, null none. */
export const pickPublic = (changes: Partial<ProfileChanges>) =>
  Object.fromEntries(
    Object.entries(changes).filter(
      ([name, value]) =>
        value != null &&
        !(name in blankPrivates) &&
        // The cloud would refuse all of the change for it.
        !(name === 'profileImage' && value && !isSafePicture(String(value))),
    ),
  )

/** What a person has set in their profile, by the names of `ProfileChanges`. */
interface ProfileEdit extends FieldEdit {
  userUid: string
}

const edits = new OptimisticEdits<ProfileEdit>({
  name: 'UserProfileRepository.edit',
  ownerOf: ({ userUid }) => userUid,
  thingOf: ({ userUid }) => userUid,
  apply: applyEdits,
})

/** The diary counts its edits in the same profile, and sends them apart from these. */
const OWN_DEVICE = '-profile'

const asOwnDevice = (kept: Kept<ProfileEdit>): Stamped<ProfileEdit> => ({
  ...kept,
  device: `${kept.device}${OWN_DEVICE}`,
})

/** Another phone has set a profile's fields later. */
function isSetSince({ lastEdits }: UserProfile, stamp: Stamp): boolean {
  const own = Object.entries(lastEdits).filter(([device]) => device.endsWith(OWN_DEVICE))
  return isEditedSince({ lastEdits: Object.fromEntries(own) }, stamp)
}

/** Of two changes of one field the later one holds. */
function applyAll(
  profile: UserProfile,
  edits: ProfileEdit[],
  kept: readonly Stamped<ProfileEdit>[],
): UserProfile {
  const { found, left } = joinEdits(edits)
  const isHeld = (name: string) => {
    const last = kept.findLast(({ edit }) => name in edit.left)!
    return !isSetSince(profile, last) || equal(valueAt(profile, name), found[name])
  }
  return withChanges(profile, pickFields(left, Object.keys(left).filter(isHeld)))
}

const withProfileEdits = (profile: UserProfile, kept: Kept<ProfileEdit>[]): UserProfile =>
  withEdits(profile, kept.map(asOwnDevice), applyAll)

async function applyEdits(kept: Kept<ProfileEdit>[]) {
  const profile = profileAt(kept[0]!.edit.userUid)
  await rewrite(
    () => [profile],
    (transaction, found) => {
      const [stored] = readRecords(UserProfile, found, 'UserProfileRepository.edit')
      const next = stored && withProfileEdits(stored, kept)
      if (!next || next === stored) return
      const names = [...changedFields(stored, next), 'lastEdits']
      transaction.update(profile, { ...pickFields(next.data(), names), updatedAt: new Date() })
    },
  )
  return [profile]
}

/** What the person sets on several phones adds up. Tells whether the cloud has taken it. */
export function editProfile(
  profile: UserProfile,
  changes: Omit<ProfileChanges, 'userUid'>,
): Promise<boolean> {
  const left = pickPublic(changes)
  const found = Object.fromEntries(Object.keys(left).map(name => [name, valueAt(profile, name)]))
  return edits.add({ userUid: profile.userUid, found, left })
}

/** One's own profile with what is still to be sent. */
export const withWaitingEdits = (profile: UserProfile): UserProfile =>
  withProfileEdits(
    profile,
    edits.waiting.filter(({ edit }) => edit.userUid === profile.userUid),
  )

/** Calls back when `withWaitingEdits` can have another answer. */
export const onWaitingEdits = (listener: () => void): Unsubscribe => edits.onChange(listener)
