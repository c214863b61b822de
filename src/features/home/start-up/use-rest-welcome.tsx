/*
 * Opens a welcome modal when the store holds a rest that has ended, and reports how long that rest
 * was planned and how long it lasted. The ended rest is the only trigger; the profile is read when
 * the effect runs and supplies the nickname. The modal closes through its start-up key alone.
 */
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { resourceRef } from '#/assets/resources'
import { dayNumber } from '#/domain/dates'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { RouteName } from '#/services/routes'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { gray90, LIGHT_COLORS, opacityGray50 } from '#/ui/colors'
import { Image } from '#/ui/image'
import { SimpleButtonModal } from '#/ui/modals'
import { Headline3, Paragraph1 } from '#/ui/typography'
import { closeStartUpModal, openStartUpModal } from './start-up-modal'

const ENTRY_KEY = 'HomeCongratsOnFinishUserRestModal'
const close = () => closeStartUpModal(ENTRY_KEY)

const WelcomeBackModal = ({ nickname }: { nickname: string }) => (
  <SimpleButtonModal
    maxWidth={300}
    overlayColor={opacityGray50}
    onRequestClose={close}
    onPressButton={close}
    buttonLabel={t('HOME_SCREEN_HOME_CONGRATS_ON_FINISH_USER_REST_MODAL_BUTTON_LABEL')}
    buttonStyles={{ backgroundColor: LIGHT_COLORS.routineGreen40 }}
    buttonLabelStyles={{ color: LIGHT_COLORS.oliveGreen100 }}
  >
    <View style={styles.content}>
      <Image
        source={resourceRef.current.pelkoCelebrateSmileIcon}
        contentFit="contain"
        style={styles.mascot}
      />
      <Headline3 color={gray90} textAlign="center">
        {t('HOME_SCREEN_HOME_CONGRATS_ON_FINISH_USER_REST_MODAL_TITLE', { nickname })}
      </Headline3>
      <Paragraph1 color={gray90} textAlign="center">
        {t('HOME_SCREEN_HOME_CONGRATS_ON_FINISH_USER_REST_MODAL_CONTENT')}
      </Paragraph1>
    </View>
  </SimpleButtonModal>
)

/** Welcomes the person back when their vacation has ended on this device. */
export function useRestWelcome(): void {
  // The profile is read through getState without subscribing, so an edit of the nickname does not
  // open the modal again.
  const { getState } = useAppStore()
  const ended = useAppSelector(({ user }) => user.endedRest)
  useEffect(() => {
    const { profile } = getState().user
    if (!ended || !profile) return
    // Both dates become day numbers, so the differences below are whole days whatever the time of
    // day.
    const [start, end] = [dayNumber(ended.restStartDate), dayNumber(ended.restFinishDate)]
    const body = <WelcomeBackModal nickname={profile.nickname} />
    openStartUpModal(ENTRY_KEY, body, RouteName.Home)
    // The end is capped at today for a rest that was cut short. With a start on day 100, a planned
    // end on day 107 and today being day 104, the planned length is 7 and the actual one 4.
    // Opening the app on day 110 gives 7 for both.
    trackEvent({
      eventName: EventNames.view_congrats_on_finish_user_rest,
      data: {
        hopefulRestFinishDate: end - start,
        actualRestFinishDate: Math.min(end, dayNumber(new Date())) - start,
      },
    })
  }, [ended, getState])
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: 8 },
  mascot: { width: 84, height: 104, marginBottom: 4 },
})
