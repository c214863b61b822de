/** How the questionnaire's screens follow each other. */
import {
  CommonActions,
  type PartialRoute,
  type Route,
  useNavigation,
} from '@react-navigation/native'
import { useEffect, useLayoutEffect } from 'react'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { ExperimentId, ExperimentVariant } from '#/services/experiments'
import { pushRoute } from '#/services/navigation'
import { useExperimentVariant } from '#/store/use-experiment-variant'
import { ProgressBar } from '#/ui/layout'

/** A chosen answer stays in sight this long before the next step opens. */
export const ANSWER_PAUSE = 400

/**
 * Opens the following step, unless this one has been left: a second tap, or a timer that fires
 * after the person has gone back, opens nothing.
 */
export function useNavigateToCounselOnboarding(): typeof pushRoute {
  const navigation = useNavigation()
  return (name, ...params) => {
    if (navigation.isFocused()) pushRoute(name, ...params)
  }
}

/**
 * Opens a step in place of all earlier ones. They would stay mounted under it, and be rendered again
 * with every further move of the stack.
 */
export function useOpenInPlaceOfSteps(): typeof pushRoute {
  const navigation = useNavigation()
  return (name, ...[params]) =>
    navigation.dispatch(({ routes: [main] }) =>
      CommonActions.reset({
        index: 1,
        routes: [main, { name, params }] as PartialRoute<Route<string>>[],
      }),
    )
}

/** In this arm the target questions replace the statements, and the permission is asked last. */
export const useAsksTargetQuestions = (): boolean =>
  useExperimentVariant(ExperimentId.EX108_ONBOARDING_TARGET, true).variant === ExperimentVariant.A

/**
 * The back button of Android and of the browser does nothing, and the header shows none. The swipe
 * of iOS is the route's own option, and the way on to Home stays open.
 */
export function useNoWayBack(isHeld = true): void {
  const navigation = useNavigation()
  useLayoutEffect(() => {
    if (isHeld) navigation.setOptions({ headerLeft: () => null, headerBackVisible: false })
  }, [navigation, isHeld])
  useEffect(() => {
    if (!isHeld) return
    return navigation.addListener('beforeRemove', event => {
      if (event.data.action.type === 'GO_BACK') event.preventDefault()
    })
  }, [navigation, isHeld])
}

/** Shows in the header how far the person has come. */
export function useProgressTitle(nowStep: number, totalStep: number): void {
  const navigation = useNavigation()
  useLayoutEffect(() => {
    navigation.setOptions({
      headerTitleAlign: 'center',
      headerTitle: () => (
        <ProgressBar
          aria-label={t('ONBOARDING_PROGRESS_LABEL')}
          nowStep={nowStep}
          totalStep={totalStep}
          barWidth={200}
        />
      ),
    })
  }, [navigation, nowStep, totalStep])
}

export const trackAnswer = (data: Parameters<typeof trackEvent>[0]['data']): void =>
  trackEvent({ eventName: EventNames.press_counsel_onboarding_step_and_answer, data })
