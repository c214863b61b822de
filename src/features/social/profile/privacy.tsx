/*
 * Confirms a switch between private and public in a dialog, carries it out through the caller's
 * run, then shows a toast and records it in analytics. The steps depend on one another: without
 * confirmation there is no request, and a falsy result from run means neither toast nor event.
 */
import { StyleSheet } from 'react-native'
import { core } from '#/data/core'
import { dayNumber, formatDateId } from '#/domain/dates'
import type { UserProfile } from '#/domain/people/user-profile'
import { Mascot } from '#/features/settings/parts'
import { t } from '#/localization/translation'
import { identifyUserProperty, trackEvent } from '#/services/analytics'
import { formatBoolean } from '#/services/analytics-format'
import { EventNames, UserProperty } from '#/services/analytics-names'
import { notify, showDialog } from '#/services/modality'
import { gray60, gray80, gray90, LIGHT_COLORS, opacityGray30 } from '#/ui/colors'
import { SimpleConfirmModal } from '#/ui/modals'
import type { useBusy } from '#/ui/screen/use-busy'
import { Headline3, Paragraph2, Paragraph3 } from '#/ui/typography'

/**
 * Keeps the start date as a user property just while the account is private: going private sets
 * it, going public removes it.
 */
function trackPrivacy({ createdAt }: UserProfile, isPrivate: boolean): void {
  const now = new Date()
  const today = formatDateId(now)
  const state = { [UserProperty.private]: formatBoolean(isPrivate) }
  if (isPrivate) {
    // Days since sign-up, as a difference of day numbers: sign-up on day 100 and a switch on day
    // 130 give 30, and a switch on the day of sign-up gives 0.
    const data = { Date: today, FromSignUpToPrivate: dayNumber(now) - dayNumber(createdAt) }
    trackEvent({ eventName: EventNames.save_private_start, data })
    identifyUserProperty({ set: { ...state, [UserProperty.start_private_date]: today } })
  } else {
    trackEvent({ eventName: EventNames.save_private_end, data: { Date: today } })
    identifyUserProperty({ set: state, unset: [UserProperty.start_private_date] })
  }
}

export function askToSwitchPrivacy(
  profile: UserProfile,
  run: ReturnType<typeof useBusy>['run'],
): void {
  // The state to switch to, not the current one. The texts, the picture, the button color and the
  // request all follow from it.
  const isPrivate = !profile.isPrivate
  const texts = isPrivate ? 'PROFILE_INFORMATION_MAKE_PRIVATE' : 'PROFILE_INFORMATION_MAKE_PUBLIC'

  async function change(): Promise<void> {
    if (!(await run(() => core.user.setPrivate(profile.userUid, isPrivate)))) return
    notify({ text: t(`${texts}_TOAST_MESSAGE`) })
    trackPrivacy(profile, isPrivate)
  }

  // The request starts only after close has returned a truthy value. Its promise is dropped with
  // void, since the dialog does not wait for it.
  showDialog('ProfileInformationPrivateModal', close => (
    <SimpleConfirmModal
      overlayColor={opacityGray30}
      positiveButtonLabel={t(`${texts}_MODAL_POSITIVE_BUTTON_LABEL`)}
      positiveButtonColor={isPrivate ? undefined : LIGHT_COLORS.lightRed40}
      negativeButtonLabel={t(`${texts}_MODAL_NEGATIVE_BUTTON_LABEL`)}
      onClickPositiveButton={() => close() && void change()}
      onClickNegativeButton={close}
      onRequestClose={close}
    >
      <Mascot
        picture={isPrivate ? 'pelkoPromiseModalIcon' : 'pelkoDefaultModalIcon2x'}
        width={80}
      />
      <Headline3 color={gray90} textAlign="center" style={styles.line}>
        {t(`${texts}_MODAL_TITLE`)}
      </Headline3>
      <Paragraph2 color={gray80} textAlign="center" style={styles.line}>
        {t(`${texts}_MODAL_BODY`)}
      </Paragraph2>
      <Paragraph3 color={gray60} textAlign="center" style={styles.line}>
        {t(`${texts}_MODAL_DESCRIPTION`)}
      </Paragraph3>
    </SimpleConfirmModal>
  ))
}

const styles = StyleSheet.create({ line: { marginTop: 8 } })
