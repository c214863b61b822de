/*
 * Announces a newly earned shield and shows how many there are now. Opening it reports one view
 * and stores the day on which the shield was earned. The streak screen compares that stored day to
 * decide whether to come here, so the announcement counts as made as soon as this screen has
 * appeared, whether or not the button is pressed.
 */
import { useEffect } from 'react'
import { StyleSheet } from 'react-native'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { gray70, gray100 } from '#/ui/colors'
import { Body16Regular, Heading26Bold } from '#/ui/text-presets'
import { CelebrationPage } from './celebration-page'
import { markShieldAnnounced } from './marks'
import { Shield, ShieldRow } from './shield-row'
import { useStreakCounts } from './use-streak-counts'

/** Shown after the streak screen if the person has earned a shield. */
export default function StreakShieldInfoScreen() {
  const { shieldEarnedOn } = useStreakCounts()
  useEffect(() => {
    trackEvent({ eventName: EventNames.view_streak_shield_info_page })
  }, [])
  // Otherwise tomorrow's green day would announce the same shield again.
  useEffect(() => {
    // There may be no earned day, and then the last mark is kept. The mark holds a single day: a
    // shield earned on another day differs from it and can be announced again.
    if (shieldEarnedOn) markShieldAnnounced(shieldEarnedOn)
  }, [shieldEarnedOn])

  return (
    <CelebrationPage
      buttonLabel={t('ZERO_GREEN_LIGHT_STREAK_CTA')}
      onPressButton={() => navigateTo(RouteName.Home)}
    >
      <Shield size={120} />
      <Heading26Bold
        role="heading"
        aria-level={1}
        color={gray100}
        textAlign="center"
        style={styles.title}
      >
        {t('STREAK_SHIELD_INFO_SCREEN_TITLE')}
      </Heading26Bold>
      <Body16Regular color={gray70} textAlign="center" style={styles.description}>
        {t('STREAK_SHIELD_INFO_SCREEN_DESCRIPTION_1')}
      </Body16Regular>
      <ShieldRow />
    </CelebrationPage>
  )
}

const styles = StyleSheet.create({
  title: { marginTop: 28 },
  description: { marginTop: 8, marginBottom: 20 },
})
