/** Edits of the person's own profile, merged with those from other devices. */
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

/** Fields of a profile. Single flags and links are named with a dot, such as `urls.instagram`. */
export type ProfileChanges = { userUid: string } & Partial<
  Pick<UserProfile, Exclude<keyof UserProfile, 'id' | 'userUid' | 'data' | 'publicData'>>
> &
  Nested<'interactionFlag', InteractionFlag> &
  Nested<'urls', ProfileUrls>

export const withChanges = (profile: UserProfile, changes: Partial<ProfileChanges>): UserProfile =>
  profile.copyWith({
    urls: {
      instagram: changes['urls.instagram'] ?? profile.urls.instagram,
      externalUrl: changes['urls.externalUrl'] ?? profile.urls.externalUrl,
    },
    ...changes,
  })

const valueAt = (profile: UserProfile, name: string) =>
  name.split('.').reduce<unknown>((found, part) => (found as StoredValues)[part], profile.data())

export const profileAt = (userUid: string): DocumentReference => documentAt(`users/${userUid}`)

/** Leaves out null and private values. An empty text clears a field. */
export const pickPublic = (changes: Partial<ProfileChanges>) =>
  Object.fromEntries(
    Object.entries(changes).filter(
      ([name, value]) =>
        value != null &&
        !(name in blankPrivates) &&
        // With an unsafe picture, the cloud would refuse the whole change.
        !(name === 'profileImage' && value && !isSafePicture(String(value))),
    ),
  )

/** The fields are named as in `ProfileChanges`. */
interface ProfileEdit extends FieldEdit {
  userUid: string
}

const edits = new OptimisticEdits<ProfileEdit>({
  name: 'UserProfileRepository.edit',
  ownerOf: ({ userUid }) => userUid,
  thingOf: ({ userUid }) => userUid,
  apply: applyEdits,
})

/** Diary edits stamp the same profile, but are sent separately. So the device needs two names. */
const OWN_DEVICE = '-profile'

const asOwnDevice = (kept: Kept<ProfileEdit>): Stamped<ProfileEdit> => ({
  ...kept,
  device: `${kept.device}${OWN_DEVICE}`,
})

/** Whether another device has edited the profile later. */
function isSetSince({ lastEdits }: UserProfile, stamp: Stamp): boolean {
  const own = Object.entries(lastEdits).filter(([device]) => device.endsWith(OWN_DEVICE))
  return isEditedSince({ lastEdits: Object.fromEntries(own) }, stamp)
}

/** If two devices have changed the same field, the later change wins. */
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

/** Resolves to whether the cloud accepted the edit. */
export function editProfile(
  profile: UserProfile,
  changes: Omit<ProfileChanges, 'userUid'>,
): Promise<boolean> {
  const left = pickPublic(changes)
  const found = Object.fromEntries(Object.keys(left).map(name => [name, valueAt(profile, name)]))
  return edits.add({ userUid: profile.userUid, found, left })
}

export const withWaitingEdits = (profile: UserProfile): UserProfile =>
  withProfileEdits(
    profile,
    edits.waiting.filter(({ edit }) => edit.userUid === profile.userUid),
  )

/** Calls back when the result of `withWaitingEdits` may have changed. */
export const onWaitingEdits = (listener: () => void): Unsubscribe => edits.onChange(listener)
