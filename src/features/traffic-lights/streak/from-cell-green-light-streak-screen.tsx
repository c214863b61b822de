/*
 * Celebrates a green day with the streak, a random congratulation, marks that appear one by one,
 * and confetti. The button leads to the shield screen if a shield is still unannounced, otherwise
 * to Home. Follow-up rewards wait until this screen is removed from navigation, and the request
 * for a store review is made when it unmounts, so neither competes with the celebration.
 */
import { getDefaultStore } from 'jotai'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { Language } from '#/domain/language'
import { useRoutineBadgeCongratulationModal } from '#/features/traffic-lights/badges/congratulation-badge-modal'
import { getCurrentLanguage, t } from '#/localization/translation'
import { device } from '#/platform/device'
import { navigateTo, type ScreenProps } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppStore } from '#/store/hooks'
import type { AnimationPlayer } from '#/ui/animation'
import { StreakLottieConfetti } from '#/ui/celebration/streak-confetti'
import { getRandomInt } from '#/ui/numbers'
import { CelebrationPage } from './celebration-page'
import { requestGreenCountMilestone } from './green-count-milestone'
import { claimJapanUserAppReview, isShieldNews, japanUserAppReviewOpenAtom } from './marks'
import { StreakView } from './streak-view'
import { useReveal } from './use-reveal'
import { useStreakCounts } from './use-streak-counts'

const CONFETTI_DELAY = 500
const congratulations = ([1, 2, 3, 4, 5, 6] as const).map(
  number => `GREEN_LIGHT_STREAK_CONGRATULATION_TEXT_${number}` as const,
)

/** Opens automatically when today has turned green. A message can open it on any day. */
export default function FromCellGreenLightStreakScreen({
  navigation,
}: ScreenProps<RouteName.FromCellGreenLightStreak>) {
  const { getState } = useAppStore()
  const { streak, shieldEarnedOn } = useStreakCounts()
  const { requestShowRoutineBadgeCongratulationModal } = useRoutineBadgeCongratulationModal()
  // The initializer runs once, so the text stays the same while the counts or the marks cause new
  // renders.
  const [congratulation] = useState(() => congratulations[getRandomInt(congratulations.length)]!)
  const phaseOf = useReveal()
  const confetti = useRef<AnimationPlayer>(null)

  // The confetti is mounted only with a streak above 0, so the ref can still be null when the
  // timer fires. In the cleanup, the claim must stay the last condition: it stores its mark at
  // once, and a person with another language or on the web would otherwise use up the only
  // request.
  useEffect(() => {
    const timer = setTimeout(() => confetti.current?.play(), CONFETTI_DELAY)
    return () => {
      clearTimeout(timer)
      if (getCurrentLanguage() === Language.JA && !device.isWeb && claimJapanUserAppReview())
        getDefaultStore().set(japanUserAppReviewOpenAtom, true)
    }
  }, [])

  // Runs however the screen is closed, even together with the shield screen above it.
  const announceRewards = useEffectEvent(() => {
    requestGreenCountMilestone(getState().statistics.trafficLightGreenCount.value)
    requestShowRoutineBadgeCongratulationModal()
  })
  useEffect(() => navigation.addListener('beforeRemove', () => announceRewards()), [navigation])

  const goOn = () => {
    // The date and the announced mark are read at the moment of the press. Once the shield screen
    // has stored the mark for this shield, the same press leads to Home.
    const hasNewShield = isShieldNews(shieldEarnedOn, getState().home.currentDate)
    navigateTo(hasNewShield ? RouteName.StreakShieldInfo : RouteName.Home)
  }

  return (
    <>
      <CelebrationPage
        buttonLabel={t(streak > 0 ? 'GREEN_LIGHT_STREAK_CTA' : 'ZERO_GREEN_LIGHT_STREAK_CTA')}
        onPressButton={goOn}
      >
        <StreakView streak={streak} text={t(congratulation)} phaseOf={phaseOf} />
      </CelebrationPage>
      {streak > 0 && <StreakLottieConfetti ref={confetti} />}
    </>
  )
}
