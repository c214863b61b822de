/*
 * Draws attention to the Discover tab in two independent ways. `useDiscoverDot` asks the store for
 * a dot when the screen gains focus, if language and country fit and storage has no mark of an
 * earlier visit. `RecommendRoutineOnboarding` draws a bubble for as long as the onboarding state
 * says it is open; it takes no touches and has no control to close itself.
 */
import { useAtomValue } from 'jotai'
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { Language } from '#/domain/language'
import { ADD_BUTTON_MARGIN, ADD_BUTTON_SIZE } from '#/features/home/actions/round-add-button'
import { countryAtom, languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { kvStorage } from '#/platform/storage'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { recommendRoutineTabAlertShown } from '#/store/slices/recommend-routine'
import { LIGHT_COLORS, lightYellow30, routineGreen70, shadow30 } from '#/ui/colors'
import { RoundTriangleDownIcon, ThumbsUpFillIcon } from '#/ui/icons'
import { Detail13Regular, Title15Bold } from '#/ui/text-presets'
import { windowWidthAtom } from '#/ui/window-size'

/** Set once the person has visited the Discover tab. */
export const SHOULD_RENDER_RECOMMEND_TAB_DOT_241024 = 'SHOULD_RENDER_RECOMMEND_TAB_DOT_241024'

/** Puts a dot on the Discover tab until the person first opens it. */
export function useDiscoverDot(isFocused: boolean): void {
  const dispatch = useAppDispatch()
  const language = useAtomValue(languageAtom)
  const country = useAtomValue(countryAtom)
  useEffect(() => {
    // Language and country must both fit: English in the US or GB passes, English in Canada or
    // Korean in the US does not.
    const isMeant = language === Language.EN && (country === 'US' || country === 'GB')
    // Storage is not subscribed to: a mark set meanwhile counts the next time the effect runs.
    if (isFocused && isMeant && !kvStorage.getString(SHOULD_RENDER_RECOMMEND_TAB_DOT_241024))
      dispatch(recommendRoutineTabAlertShown())
  }, [dispatch, isFocused, language, country])
}

const WIDTH = 268
const MARGIN = 12
const TIP = 26

/** A bubble that points at the Discover tab. */
export function RecommendRoutineOnboarding() {
  const windowWidth = useAtomValue(windowWidthAtom)
  const isOpen = useAppSelector(
    ({ onboarding }) => onboarding.isRecommendRoutineOnboardingPopupOpen,
  )
  // Stays below the hooks, since React needs them called in the same order on each render.
  if (!isOpen) return null
  // The bubble ends before the add button, and its tip points at the middle tab.
  const width = Math.min(WIDTH, windowWidth - ADD_BUTTON_MARGIN - ADD_BUTTON_SIZE - 2 * MARGIN)
  // `left` counts from the bubble's own edge, which sits `MARGIN` from the window's. In a window
  // 390 wide this gives 195 - 12 - 13 = 170, so the tip spans 182 to 208 and its centre is at 195.
  const tipLeft = windowWidth / 2 - MARGIN - TIP / 2
  return (
    <View style={[styles.place, { width }]}>
      <View style={styles.bubble}>
        <View style={styles.title}>
          <ThumbsUpFillIcon width={18} height={17} fillColor={lightYellow30} />
          <Title15Bold color={LIGHT_COLORS.white}>
            {t('RECOMMEND_ROUTINE_ONBOARDING_TITLE')}
          </Title15Bold>
        </View>
        <Detail13Regular color={LIGHT_COLORS.white}>
          {t('RECOMMEND_ROUTINE_ONBOARDING_CONTENT')}
        </Detail13Regular>
      </View>
      <View style={[styles.tip, { left: tipLeft }]}>
        <RoundTriangleDownIcon width={TIP} height={TIP} fillColor={routineGreen70} />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  place: { position: 'absolute', bottom: 26, left: MARGIN, pointerEvents: 'none' },
  bubble: {
    gap: 4,
    padding: 14,
    borderRadius: 8,
    backgroundColor: routineGreen70,
    ...shadow30,
  },
  title: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  tip: { position: 'absolute', bottom: -17 },
})
