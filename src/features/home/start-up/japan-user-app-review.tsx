/*
 * Asks for a store review in Japanese after an atom signals that it is wanted. The hook logs the
 * view and opens the modal when the atom turns true; `close` dismisses the modal and sets the atom
 * back to false, so that a later true opens it again. The button logs the press, starts opening
 * the store page and closes without waiting for it.
 */
import { getDefaultStore, useAtomValue } from 'jotai'
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { getAndAppLink, getIosAppLink } from '#/assets/links'
import { resourceRef } from '#/assets/resources'
import { japanUserAppReviewOpenAtom } from '#/features/traffic-lights/streak/marks'
import { inBackground } from '#/platform/background'
import { device } from '#/platform/device'
import { openUrl } from '#/platform/links'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { dimmedColor, gray80, gray100 } from '#/ui/colors'
import { Image } from '#/ui/image'
import { BaseModal } from '#/ui/modals'
import { Body15Regular, Title18Bold } from '#/ui/text-presets'
import { closeStartUpModal, GradientButton, openStartUpModal } from './start-up-modal'

const ENTRY_KEY = 'JapanUserAppReviewOpenModal'

/**
 * Writes through the default Jotai store because it runs outside React, where hooks are not
 * available. The hook below sees the change as long as no Jotai `Provider` puts another store
 * around it.
 */
function close(): void {
  closeStartUpModal(ENTRY_KEY)
  getDefaultStore().set(japanUserAppReviewOpenAtom, false)
}

/**
 * On iOS `action=write-review` asks the App Store to open the review form directly, while Android
 * gets the plain link. Since the query is appended with `?`, `getIosAppLink` must return a link
 * without one.
 */
function openStorePage(): void {
  trackEvent({ eventName: EventNames.press_japan_review_modal_cta })
  inBackground(
    openUrl(
      device.system === 'android' ? getAndAppLink() : `${getIosAppLink()}?action=write-review`,
    ),
    'openUrl',
  )
  close()
}

/** Shown in Japan only, so its texts are not in the translation tables. */
const JapanUserAppReviewModal = () => (
  <BaseModal maxWidth={300} overlayColor={dimmedColor} onRequestClose={close}>
    <View style={styles.content}>
      <Image
        source={resourceRef.current.pelkoReviewImage}
        contentFit="contain"
        style={styles.picture}
      />
      <Title18Bold color={gray100} textAlign="center">
        {'ルーティン達成\nおめでとうございます！'}
      </Title18Bold>
      <Body15Regular color={gray80} textAlign="center" style={styles.text}>
        Dayvantorとの習慣作りはどうですか？あなたのレビューが大きな力になります♡
      </Body15Regular>
      <GradientButton label="応援しに行く" onPress={openStorePage}>
        <Image source={resourceRef.current.tailArrowRightIcon} style={styles.arrow} />
      </GradientButton>
    </View>
  </BaseModal>
)

export function useJapanUserAppReview(): void {
  const isWanted = useAtomValue(japanUserAppReviewOpenAtom)
  useEffect(() => {
    if (!isWanted) return
    trackEvent({ eventName: EventNames.view_japan_review_modal })
    openStartUpModal(ENTRY_KEY, <JapanUserAppReviewModal />)
  }, [isWanted])
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', padding: 24 },
  picture: { width: 235, height: 180 },
  text: { marginTop: 8, marginBottom: 20 },
  arrow: { width: 20, height: 20 },
})
