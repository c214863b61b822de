import { useAtomValue } from 'jotai'
import { useEffect } from 'react'
import { t } from '#/localization/translation'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { guestReminderDueAtom } from '#/store/workers/guest-reminder'
import { confirm } from '#/ui/modals'

/** A guest's habits are lost with the phone. */
export function useGuestReminder(): void {
  const isDue = useAtomValue(guestReminderDueAtom)
  useEffect(() => {
    if (!isDue) return
    confirm({
      key: 'guestReminder',
      title: t('PROFILE_INFORMATION_LINK_CREDENTIAL_DESCRIPTION'),
      negativeButtonLabel: t('USE_IN_APP_REVIEW_NEGATIVE_BUTTON_LABEL'),
      positiveButtonLabel: t('PROFILE_INFORMATION_LINK_CREDENTIAL_BUTTON_LABEL'),
      onConfirm: () => navigateTo(RouteName.SignIn, { from: 'reminder' }),
    })
  }, [isDue])
}
