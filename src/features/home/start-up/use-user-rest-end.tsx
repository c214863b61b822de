import { useEffect, useEffectEvent, useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import { resourceRef } from '#/assets/resources'
import { dayNumber } from '#/domain/dates'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { RouteName } from '#/services/routes'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { userRestFinishRequested } from '#/store/slices/user'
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

/** Ends the account's rest when its time is over; returns how to end it before. */
export function useUserRestEnd(): () => void {
  const { dispatch, getState } = useAppStore()
  const endedAt = useRef<number>(null)
  const finishDay = useAppSelector(({ user }) =>
    user.profile?.restStartDate && user.profile.restFinishDate
      ? dayNumber(user.profile.restFinishDate)
      : null,
  )
  const today = useAppSelector(({ home }) => dayNumber(home.currentDate))

  const finish = () => {
    const { profile } = getState().user
    if (!profile?.restStartDate || !profile.restFinishDate) return
    const { nickname, restStartDate, restFinishDate } = profile
    const [start, end] = [dayNumber(restStartDate), dayNumber(restFinishDate)]
    openStartUpModal(ENTRY_KEY, <WelcomeBackModal nickname={nickname} />, RouteName.Home)
    trackEvent({
      eventName: EventNames.view_congrats_on_finish_user_rest,
      data: {
        hopefulRestFinishDate: end - start,
        actualRestFinishDate: Math.min(end, dayNumber(new Date())) - start,
      },
    })
    dispatch(userRestFinishRequested())
  }

  const finishByItself = useEffectEvent(finish)
  useEffect(() => {
    // A request that failed brings the dates back: the next start tries again, not this one.
    if (finishDay === null || finishDay === endedAt.current) return
    if (finishDay >= today) return
    endedAt.current = finishDay
    finishByItself()
  }, [finishDay, today])

  return finish
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: 8 },
  mascot: { width: 84, height: 104, marginBottom: 4 },
})
