import { useState } from 'react'
import { core } from '#/data/core'
import { pickMobiles } from '#/domain/people/peer-lists'
import type { FollowingSuggestion } from '#/domain/people/social-profiles'
import { showPermissionMissing } from '#/features/social/permission-missing-modal'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { getContactsPermission, hasContacts, readPhoneNumbers } from '#/platform/contacts'
import { kvStorage } from '#/platform/storage'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { notify } from '#/services/modality'
import { PermissionTypes, usePermissionDeniedAlert } from '#/ui/permission-denied-alert'
import { useBusy } from '#/ui/screen/use-busy'
import { useLoad } from '#/ui/screen/use-load'
import { showNoFriends } from './suggestion-modals'

/** "true" once the system no longer shows its permission dialog. */
const BLOCKED_KEY = 'contactsPermissionsBlocked'

/** Returns null if the person has selected no contact. The previous suggestions then stay. */
async function findAmongContacts(userUid: string): Promise<FollowingSuggestion[] | null> {
  const numbers = await readPhoneNumbers()
  if (!numbers) return null
  if ((await core.functions.initializeFollowingSuggestions(pickMobiles(numbers))) === 0) {
    showNoFriends()
    trackEvent({ eventName: EventNames.find_peer_fail })
    return []
  }
  const found = await core.user.listFollowingSuggestions(userUid)
  trackEvent({ eventName: EventNames.find_peer_success })
  return found
}

/** Suggests people whose numbers are in the device's contacts. */
export function useFollowingSuggestion(userUid: string) {
  const stored = useLoad('suggestions', () => core.user.listFollowingSuggestions(userUid))
  /** Local changes to the loaded list, which the next load replaces. */
  const [changed, setChanged] = useState<{ from: unknown; value: FollowingSuggestion[] }>()
  const { isBusy, run } = useBusy()
  const { openAndroidPermissionDeniedAlert } = usePermissionDeniedAlert()
  const suggestions =
    changed && changed.from === stored.value
      ? { ...stored, status: 'loaded' as const, value: changed.value }
      : stored
  const show = (value: FollowingSuggestion[]) => setChanged({ from: stored.value, value })

  async function search(): Promise<void> {
    trackEvent({ eventName: EventNames.press_retry_find_peer_button })
    if (!hasContacts()) {
      notify({ icon: 'PelkoTeachIcon', text: t('PEER_CONTACTS_UNAVAILABLE'), delay: 4_000 })
      return
    }
    const permission = await getContactsPermission()
    if (permission === 'denied') openAndroidPermissionDeniedAlert(PermissionTypes.READ_CONTACT)
    if (permission === 'blocked') {
      // The first time, the person has only just refused and does not need this hint.
      if (kvStorage.getString(BLOCKED_KEY))
        showPermissionMissing('FollowingSuggestionPermissionMissing')
      kvStorage.set(BLOCKED_KEY, 'true')
    }
    if (permission !== 'granted') return show([])
    const found = await findAmongContacts(userUid)
    if (!found) return
    show(found)
    // A load that began before the search would restore the old list.
    stored.refresh()
  }

  return {
    suggestions,
    isLoadingSuggestions: isBusy,
    // No timeout, because the system's dialog and the contact picker wait for the person.
    searchContacts: () => void run(search, { timeout: null }),
    removeSuggestion(removedUid: string) {
      show(suggestions.value?.filter(suggestion => suggestion.userUid !== removedUid) ?? [])
      inBackground(core.user.deleteSuggestions(userUid, [removedUid]))
    },
  }
}
