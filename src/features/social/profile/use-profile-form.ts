/*
 * Holds the state of a profile being edited and decides whether it can be saved. Typed texts and
 * the job selected in the store are laid over a snapshot of the profile, and whatever differs from
 * the snapshot becomes the change set. The checks are derived from the merged values on each
 * render, so the verdicts and `save` of one result refer to the same values.
 */
import { useState } from 'react'
import { core } from '#/data/core'
import { isNickname, isWellFormedSearchname, namesApp } from '#/domain/people/profile-form'
import type { UserProfile } from '#/domain/people/user-profile'
import { jobs } from '#/features/account/survey/jobs'
import type { TranslationKey } from '#/localization/translation'
import { identifyUserProperty } from '#/services/analytics'
import { formatBoolean } from '#/services/analytics-format'
import { UserProperty } from '#/services/analytics-names'
import { isValidUrl } from '#/services/web-address'
import { changeProfile } from '#/store/change-profile'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { useLoad } from '#/ui/screen/use-load'

/** The keys are the field paths in the document. */
const readFields = (profile: UserProfile) => ({
  profileImage: profile.profileImage,
  nickname: profile.nickname,
  introduction: profile.introduction,
  searchname: profile.searchname,
  'urls.instagram': profile.urls.instagram ?? '',
  'urls.externalUrl': profile.urls.externalUrl ?? '',
  job: profile.job ?? '',
})

type Fields = ReturnType<typeof readFields>

/**
 * A check still under way is not fine but has no message, so saving is blocked without showing an
 * error.
 */
interface Verdict {
  isFine: boolean
  message?: TranslationKey
}

const refuse = (message: TranslationKey): Verdict => ({ isFine: false, message })

/**
 * `useLoad` is called in every case, as hooks must be, but the server is asked only for a new,
 * well-formed name.
 */
function useSearchnameCheck(text: string, opened: string, userUid: string): Verdict {
  const isNew = text !== opened
  const isTaken = useLoad(text, async () => {
    const holders =
      isNew && isWellFormedSearchname(text) ? await core.user.getBySearchname(text) : []
    // A holder with the user's own uid does not make the name taken.
    return holders.some(holder => holder.userUid !== userUid)
  })
  if (!isNew) return { isFine: true }
  if (!text) return refuse('EDIT_PROFILE_SCREEN_SEARCHNAME_INPUT_EMPTY_ERROR_MESSAGE')
  if (!isWellFormedSearchname(text))
    return refuse('EDIT_PROFILE_SCREEN_SEARCHNAME_INPUT_REGEX_ERROR_MESSAGE')
  // These two states must be ruled out before `value` is read as an answer.
  if (isTaken.status === 'loading') return { isFine: false }
  if (isTaken.status === 'failed')
    return refuse('ASSETS_COMMON_USE_INTERNET_DISCONNECTED_TOAST_TEXT')
  if (isTaken.value || namesApp(text))
    return refuse('EDIT_PROFILE_SCREEN_SEARCHNAME_INPUT_DUPLICATE_ERROR_MESSAGE')
  return { isFine: true, message: 'EDIT_PROFILE_SCREEN_SEARCHNAME_SUCCESS_MESSAGE' }
}

/**
 * `namesApp` only picks the message here; the refusal itself comes from `isNickname`.
 */
function findNameFault(name: string): TranslationKey | undefined {
  if (isNickname(name)) return undefined
  return namesApp(name)
    ? 'EDIT_PROFILE_SCREEN_NICKNAME_OF_APP'
    : 'EDIT_PROFILE_SCREEN_NICKNAME_INPUT_ERROR_MESSAGE'
}

/** Writes only the fields that were edited. */
export function useProfileForm(profile: UserProfile) {
  const store = useAppStore()
  const [typed, setTyped] = useState<Partial<Fields>>({})
  const { job, occupation } = useAppSelector(({ user }) => user.selectedJob)
  // The initializer runs once, so a later change of `profile` does not move the baseline of an
  // open form.
  const [opened] = useState(() => readFields(profile))
  // An employee's profile shows the occupation instead of the job.
  const pickedJob = jobs().includes(job) ? job : occupation || job
  const values = { ...opened, ...typed, job: pickedJob || opened.job }
  // Typing a nickname from `Ann` to `Anna` and back leaves an entry in `typed` but none here, so
  // the name no longer counts as a change.
  const changes: Partial<Fields> = Object.fromEntries(
    Object.entries(values).filter(([name, value]) => value !== opened[name as keyof Fields]),
  )
  const hasChanges = Object.keys(changes).length > 0
  const searchname = useSearchnameCheck(values.searchname, opened.searchname, profile.userUid)
  const isRenamed = values.nickname !== opened.nickname
  const nameFault = isRenamed ? findNameFault(values.nickname) : undefined
  const isLinkFine = !values['urls.externalUrl'] || isValidUrl(values['urls.externalUrl'])

  return {
    values,
    hasChanges,
    searchname,
    isLinkFine,
    nameFault,
    canSave: hasChanges && !nameFault && isLinkFine && searchname.isFine,
    bind: (name: keyof Fields) => ({
      value: values[name],
      // The functional update keeps edits of other fields that were queued before the next render.
      onChangeText: (text: string) => setTyped(edits => ({ ...edits, [name]: text })),
    }),
    save() {
      changeProfile(store, changes)
      // Analytics gets only whether each field is filled, not its text.
      identifyUserProperty({
        set: {
          [UserProperty.instagram]: formatBoolean(values['urls.instagram'] !== ''),
          [UserProperty.external_link]: formatBoolean(values['urls.externalUrl'] !== ''),
          [UserProperty.introduction]: formatBoolean(values.introduction !== ''),
        },
      })
    },
  }
}
