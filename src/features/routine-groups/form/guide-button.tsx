import { useEffect } from 'react'
import { View } from 'react-native'
import {
  ALREADY_SHOWN_ROUTINE_GROUP_ONBOARDING_RED_DOT,
  isShown,
  markShown,
} from '#/features/routine-groups/flags'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { isRoutineOnboardingQuestionButtonRedDotVisibleUpdated as dotUpdated } from '#/store/slices/extra'
import { gray90 } from '#/ui/colors'
import { Dot } from '#/ui/dot'
import { InformationIcon } from '#/ui/icons/later'
import { HeaderButton } from '#/ui/screen/header-buttons'

export function GuideButton() {
  const dispatch = useAppDispatch()
  const hasDot = useAppSelector(({ extra }) => extra.isRoutineOnboardingQuestionButtonRedDotVisible)
  useEffect(() => {
    if (!isShown(ALREADY_SHOWN_ROUTINE_GROUP_ONBOARDING_RED_DOT)) dispatch(dotUpdated(true))
  }, [dispatch])

  const open = () => {
    navigateTo(RouteName.RoutineGroupGuide)
    dispatch(dotUpdated(false))
    markShown(ALREADY_SHOWN_ROUTINE_GROUP_ONBOARDING_RED_DOT)
    trackEvent({ eventName: EventNames.press_routine_group_question_button })
  }
  return (
    <HeaderButton
      label={t('ROUTINE_GROUP_GUIDE_HEADER_TITLE_1')}
      onPress={open}
      icon={
        <View>
          <InformationIcon fillColor={gray90} />
          {hasDot && <Dot size={4} style={{ position: 'absolute', top: 0, right: -2 }} />}
        </View>
      }
    />
  )
}
