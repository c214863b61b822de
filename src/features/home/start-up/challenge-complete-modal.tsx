import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { formatNicknameWithTemplate } from '#/domain/texts'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { challengeRoutineCompleteModalClosed } from '#/store/slices/routine'
import { oliveGreen100, opacityGray20 } from '#/ui/colors'
import { BaseModal, DialogCloseButton } from '#/ui/modals'
import { Body16Regular, CustomText, FontWeight } from '#/ui/text-presets'
import { BottomButton, closeStartUpModal, openStartUpModal, Twinkles } from './start-up-modal'

const ENTRY_KEY = 'ChallengeRoutineCompleteModal'
/** From this share of successes on, the icon sparkles. */
const GREAT = 0.8

function describeSuccess(rate: number): string {
  if (rate === 1) return '100%'
  return rate >= GREAT ? '80%' : '완료'
}

function ChallengeRoutineCompleteModal() {
  const { dispatch, getState } = useAppStore()
  const nickname = useAppSelector(({ user }) => user.profile?.nickname ?? '')
  // Closing empties the store before the modal has left the screen.
  const [payload] = useState(() => getState().routine.challengeRoutineCompleteModalPayload)
  const { title, icon, subTitle, contents, buttonLabel, rate, ...challenge } = payload
  const { routine, record } = challenge
  const Routine = { 'Routine Variant': routine?.variant }

  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when it shows
  useEffect(() => {
    trackEvent({
      eventName: EventNames.view_challenge_complete_modal,
      data: { ...Routine, successType: describeSuccess(rate) },
    })
  }, [])

  const close = () => {
    dispatch(challengeRoutineCompleteModalClosed())
    closeStartUpModal(ENTRY_KEY)
  }
  const showResult = () => {
    close()
    if (routine && record)
      navigateTo(RouteName.RoutineStatistics, { routineId: routine.id, date: record.date })
    trackEvent({
      eventName: EventNames.press_challenge_complete_modal_close,
      data: { ...Routine, successType: subTitle },
    })
  }

  const picture = <CustomText fontSize={100}>{icon}</CustomText>
  return (
    <BaseModal overlayColor={opacityGray20} onRequestClose={close}>
      <DialogCloseButton size={24} onPress={close} />
      <View style={styles.content}>
        <CustomText
          fontSize={19}
          lineHeight={1.4}
          fontWeight={FontWeight.semibold}
          color={oliveGreen100}
          textAlign="center"
        >
          {title}
        </CustomText>
        {rate >= GREAT ? <Twinkles>{picture}</Twinkles> : picture}
        <View style={styles.texts}>
          <CustomText
            fontSize={18}
            lineHeight={1.4}
            fontWeight={FontWeight.semibold}
            textAlign="center"
          >
            {subTitle}
          </CustomText>
          <Body16Regular textAlign="center">
            {formatNicknameWithTemplate(contents, nickname)}
          </Body16Regular>
        </View>
      </View>
      <BottomButton label={buttonLabel} onPress={showResult} />
    </BaseModal>
  )
}

/** Celebrates a challenge that has just been completed. */
export function useChallengeRoutineCompleteModal(): void {
  const isWanted = useAppSelector(({ routine }) => routine.isOpenChallengeRoutineCompleteModal)
  useEffect(() => {
    if (isWanted) openStartUpModal(ENTRY_KEY, <ChallengeRoutineCompleteModal />)
  }, [isWanted])
}

const styles = StyleSheet.create({
  content: {
    alignItems: 'center',
    gap: 24,
    paddingTop: 52,
    paddingBottom: 28,
    paddingHorizontal: 24,
  },
  texts: { gap: 8 },
})
