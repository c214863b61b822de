import { useAtomValue } from 'jotai'
import { useEffect } from 'react'
import { t } from '#/localization/translation'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { guestReminderDueAtom } from '#/store/workers/guest-reminder'
import { confirm } from '#/ui/modals'

/** Waits for the screen that celebrates a green day. */
const CELEBRATION_OPENS = 3_000

/** Reminds guests to create an account, because a guest's habits are lost if the device is lost. */
export function useGuestReminder(): void {
  const isDue = useAtomValue(guestReminderDueAtom)
  useEffect(() => {
    if (!isDue) return
    const ask = () =>
      confirm({
        key: 'guestReminder',
        route: RouteName.Home,
        title: t('PROFILE_INFORMATION_LINK_CREDENTIAL_DESCRIPTION'),
        negativeButtonLabel: t('USE_IN_APP_REVIEW_NEGATIVE_BUTTON_LABEL'),
        positiveButtonLabel: t('PROFILE_INFORMATION_LINK_CREDENTIAL_BUTTON_LABEL'),
        onConfirm: () => navigateTo(RouteName.SignIn, { from: 'reminder' }),
      })
    const timer = setTimeout(ask, CELEBRATION_OPENS)
    return () => clearTimeout(timer)
  }, [isDue])
}
