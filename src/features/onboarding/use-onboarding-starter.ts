import { useAtomValue } from 'jotai'
import { useEffect } from 'react'
import { Language } from '#/domain/language'
import { languageAtom } from '#/localization/atoms'
import { navigateTo, navigationRef, pushRoute } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'

const firstSteps: unknown[] = [
  RouteName.CounselOnboardingIntro,
  RouteName.CounselOnboardingQuestion,
]

/** Opens the questionnaire for people who have not finished it. Only then is its code loaded. */
export function useOnboardingStarter(): void {
  const language = useAtomValue(languageAtom)
  const newcomerUid = useAppSelector(({ user: { profile } }) =>
    profile?.interactionFlag.habitShoppingOnboardingComplete ? undefined : profile?.userUid,
  )

  useEffect(() => {
    if (!newcomerUid) {
      // The cached profile was stale: the questions had been answered on another device.
      if (navigationRef.isReady() && firstSteps.includes(navigationRef.getCurrentRoute()?.name))
        navigateTo(RouteName.Home)
      return
    }
    // When the app starts, the navigator is not ready until after this effect.
    const timer = setTimeout(() => {
      if (language === Language.JA) navigateTo(RouteName.CounselOnboardingIntro)
      else pushRoute(RouteName.CounselOnboardingQuestion, { questionId: 1 })
    })
    return () => clearTimeout(timer)
  }, [newcomerUid, language])
}
