/*
 * Asks people to rate the app once their profile is at least a week old. The hook counts the days
 * since the profile was created, checks that no answer is stored and that a store review is
 * available, then opens the modal for the Home screen. Both buttons go through `answer`, which
 * stores the reply before it closes the modal; the main button goes on to request the store's
 * dialog.
 */
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { dayNumber } from '#/domain/dates'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { device } from '#/platform/device'
import { reportOnce } from '#/platform/diagnostics'
import { kvStorage } from '#/platform/storage'
import { isStoreReviewAvailable, requestStoreReview } from '#/platform/store-review'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { gray80, gray100, opacityGray50 } from '#/ui/colors'
import { PelkoCheerIcon } from '#/ui/icons'
import { BaseModal, DialogCloseButton } from '#/ui/modals'
import { Body15Regular, Title18Bold } from '#/ui/text-presets'
import { closeStartUpModal, GradientButton, openStartUpModal } from './start-up-modal'

const ENTRY_KEY = 'InAppReviewHomeModal'
/** "true" once the person has answered, either way. */
const IN_APP_REVIEW_AFTER_7_DAYS_HOME_MODAL_KEY = 'IN_APP_REVIEW_AFTER_7_DAYS_HOME_MODAL_KEY'
const DAYS = 7

/**
 * Stores the answer first, so the question is settled before the modal goes away. `CTA` is the
 * label that the event reports: 'X' for the close button and a fixed Korean phrase for the main
 * one, whatever the app language.
 */
function answer(CTA: string): void {
  kvStorage.set(IN_APP_REVIEW_AFTER_7_DAYS_HOME_MODAL_KEY, 'true')
  closeStartUpModal(ENTRY_KEY)
  trackEvent({ eventName: EventNames.press_modal_CTA, data: { ModalType: ENTRY_KEY, CTA } })
}

async function review(): Promise<void> {
  answer('Dayvantor 응원하기')
  // The store decides whether to show its dialog, and does not report whether it did.
  const asked = requestStoreReview().catch(error => reportOnce(error, 'requestStoreReview'))
  const isAndroid = device.system === 'android'
  // A failed request is reported by the `catch` above rather than thrown here, so the event below
  // still follows. On iOS the event does not wait for the request.
  if (isAndroid) await asked
  trackEvent({
    eventName: EventNames.view_in_app_review_pop_up,
    data: { platform: isAndroid ? 'android' : 'iOS' },
  })
}

const InAppReviewHomeModal = ({ daysSinceStart }: { daysSinceStart: number }) => (
  <BaseModal maxWidth={320} overlayColor={opacityGray50}>
    <View style={styles.content}>
      <PelkoCheerIcon width={100} height={100} />
      <Title18Bold color={gray100} textAlign="center" style={styles.title}>
        {t('IN_APP_REVIEW_HOME_MODAL_TITLE', { daysSinceStart })}
      </Title18Bold>
      <Body15Regular color={gray80} textAlign="center" style={styles.text}>
        {t('IN_APP_REVIEW_HOME_MODAL_CONTENT')}
      </Body15Regular>
      <GradientButton label={t('IN_APP_REVIEW_HOME_MODAL_CTA')} onPress={review} />
    </View>
    <DialogCloseButton onPress={() => answer('X')} />
  </BaseModal>
)

/** Asks for a store review after a week. */
export function useInAppReviewAfter7Days(): void {
  // Without a profile the count is 0, which stays below `DAYS`, so nobody is asked before a
  // profile is there.
  const daysSinceStart = useAppSelector(({ user }) =>
    user.profile ? dayNumber(new Date()) - dayNumber(user.profile.createdAt) : 0,
  )
  useEffect(() => {
    // Day 7 itself already qualifies, and so does each later day until an answer is stored.
    if (daysSinceStart < DAYS || kvStorage.getString(IN_APP_REVIEW_AFTER_7_DAYS_HOME_MODAL_KEY))
      return
    const ask = async () => {
      // Without a store, the button would do nothing.
      if (!(await isStoreReviewAvailable())) return
      openStartUpModal(
        ENTRY_KEY,
        <InAppReviewHomeModal daysSinceStart={daysSinceStart} />,
        RouteName.Home,
      )
    }
    inBackground(ask())
  }, [daysSinceStart])
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', paddingTop: 36, paddingBottom: 24, paddingHorizontal: 24 },
  title: { marginTop: 12, marginBottom: 8 },
  text: { marginBottom: 20 },
})
