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

/** How long a chosen answer stays visible before the next step opens. */
export const ANSWER_PAUSE = 400

/** Opens the next step, unless an earlier tap or going back has already left this one. */
export function useNavigateToCounselOnboarding(): typeof pushRoute {
  const navigation = useNavigation()
  return (name, ...params) => {
    if (navigation.isFocused()) pushRoute(name, ...params)
  }
}

/** Replaces all earlier steps, because they would stay mounted and rerender on every navigation. */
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

/** In arm A, target questions replace the statements, and the permission is requested last. */
export const useAsksTargetQuestions = (): boolean =>
  useExperimentVariant(ExperimentId.EX108_ONBOARDING_TARGET, true).variant === ExperimentVariant.A

/**
 * Disables the back button of Android and the browser, and hides the header's. The route's options
 * disable the swipe on iOS. Navigating forward to Home still works.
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
