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

/** Sends into the questionnaire whoever has not finished it. All else of it is loaded only then. */
export function useOnboardingStarter(): void {
  const language = useAtomValue(languageAtom)
  const newcomerUid = useAppSelector(({ user: { profile } }) =>
    profile?.interactionFlag.habitShoppingOnboardingComplete ? undefined : profile?.userUid,
  )

  useEffect(() => {
    if (!newcomerUid) {
      // The cached profile was behind: the questions have been answered on another device.
      if (navigationRef.isReady() && firstSteps.includes(navigationRef.getCurrentRoute()?.name))
        navigateTo(RouteName.Home)
      return
    }
    // At a start the navigator is ready only after this.
    const timer = setTimeout(() => {
      if (language === Language.JA) navigateTo(RouteName.CounselOnboardingIntro)
      else pushRoute(RouteName.CounselOnboardingQuestion, { questionId: 1 })
    })
    return () => clearTimeout(timer)
  }, [newcomerUid, language])
}
