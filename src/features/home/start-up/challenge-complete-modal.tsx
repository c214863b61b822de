/*
 * Congratulates a person on a completed challenge once the store holds one.
 * `useChallengeRoutineCompleteModal` watches `completedChallenge` and hands its fields as props to
 * the modal, which works out the success rate, picks the texts by the result code and logs the
 * view. Every way out goes through `close`, which tells the store and removes the modal under the
 * same `ENTRY_KEY` it was opened with.
 */
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import type { ChallengeResult } from '#/domain/routines/challenge'
import { formatNicknameWithTemplate } from '#/domain/texts'
import { t, translate } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import {
  type CompletedChallenge,
  challengeRoutineCompleteModalClosed,
} from '#/store/slices/routine'
import { oliveGreen100, opacityGray20 } from '#/ui/colors'
import { BaseModal, DialogCloseButton } from '#/ui/modals'
import { Body16Regular, CustomText, FontWeight } from '#/ui/text-presets'
import { BottomButton, closeStartUpModal, openStartUpModal, Twinkles } from './start-up-modal'

const ENTRY_KEY = 'ChallengeRoutineCompleteModal'
/** From this success rate on, the icon sparkles. */
const GREAT = 0.8

/**
 * The `Record` type forces an entry for each `ChallengeResult`, so a new result without an icon
 * does not compile.
 */
const icons: Record<ChallengeResult, string> = {
  COUNT_1: '🎉',
  PERIOD_1: '🎉',
  PERIOD_2: '👍',
  PERIOD_3: '✅',
}

/**
 * Sorts the rate into the coarse label that the view event carries. The exact check comes first,
 * because 1 also passes `GREAT`: 10 of 10 gives '100%', 17 of 20 gives '80%', 5 of 10 gives '완료'.
 */
function describeSuccess(rate: number): string {
  if (rate === 1) return '100%'
  return rate >= GREAT ? '80%' : '완료'
}

function ChallengeRoutineCompleteModal({
  routine,
  record,
  result,
  successCount,
}: CompletedChallenge) {
  const dispatch = useAppDispatch()
  const nickname = useAppSelector(({ user }) => user.profile?.nickname ?? '')
  const rate = successCount / (routine.goalCount ?? 0)
  // Builds keys such as CHALLENGE_COUNT_ACHIEVE_MODAL_TITLE_1.
  const [kind, number] = result.split('_')
  // Fills one text of the set chosen by `result`. For PERIOD_2 with 17 successes and a goal of 20,
  // `write('TITLE')` looks up CHALLENGE_PERIOD_ACHIEVE_MODAL_TITLE_2 with n = 85, a percentage;
  // the other results pass the plain count.
  const write = (part: string) =>
    translate(`CHALLENGE_${kind}_ACHIEVE_MODAL_${part}_${number}`, {
      n: result === 'PERIOD_2' ? Math.round(100 * rate) : successCount,
    })
  const subTitle = write('SUBTITLE')
  const Routine = { 'Routine Variant': routine.variant }

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once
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
  // Closes first, so that the store is told and the modal is dismissed before the statistics
  // screen is requested.
  const showResult = () => {
    close()
    navigateTo(RouteName.RoutineStatistics, { routineId: routine.id, date: record.date })
    trackEvent({
      eventName: EventNames.press_challenge_complete_modal_close,
      data: { ...Routine, successType: subTitle },
    })
  }

  const picture = <CustomText fontSize={100}>{icons[result]}</CustomText>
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
          {write('TITLE')}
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
            {formatNicknameWithTemplate(write('CONTENTS'), nickname)}
          </Body16Regular>
        </View>
      </View>
      <BottomButton label={t('CHALLENGE_NAVIGATE_TO_RESULT_SCREEN_BUTTON')} onPress={showResult} />
    </BaseModal>
  )
}

export function useChallengeRoutineCompleteModal(): void {
  const completed = useAppSelector(({ routine }) => routine.completedChallenge)
  // Runs again when `completedChallenge` becomes another object, not on unrelated store updates.
  useEffect(() => {
    if (completed) openStartUpModal(ENTRY_KEY, <ChallengeRoutineCompleteModal {...completed} />)
  }, [completed])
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
