/*
 * Shows the intro as a horizontal pager with progress dots and one button. The language and the
 * experiment variant decide the pages, and `usePager` owns the current index, which drives the
 * dots, the visible slide, the view event and the announcement. The button turns pages until there
 * is none left, then leads to a sign-in screen. The pages stay mounted side by side, so the ones
 * out of view have to be hidden from focus and screen readers.
 */
import { useIsFocused } from '@react-navigation/native'
import { LinearGradient } from 'expo-linear-gradient'
import { useAtomValue } from 'jotai'
import { useEffect } from 'react'
import { ScrollView, StyleSheet, View, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Language } from '#/domain/language'
import { StepButton, StepFooter } from '#/features/onboarding/steps/step-button'
import { useIsShortScreen } from '#/features/onboarding/steps/step-page'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { announce } from '#/platform/announce'
import { setInert } from '#/platform/inert'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { ExperimentId, ExperimentVariant } from '#/services/experiments'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useExperimentVariant } from '#/store/use-experiment-variant'
import {
  gray20,
  gray80,
  gray100,
  isLightTheme,
  ownColors,
  routineGreen60,
  white,
} from '#/ui/colors'
import { Body15Regular, Heading26Bold } from '#/ui/text-presets'
import { windowWidthAtom } from '#/ui/window-size'
import { getIntroPages, type IntroPage } from './pages'
import { usePager } from './use-pager'

/**
 * Indexed by page position, and also the source of the dots and their keys. A sixth page would
 * need another entry here, or it would have neither an event nor a dot.
 */
const pageEvents = [
  EventNames.view_intro_step1,
  EventNames.view_intro_step2,
  EventNames.view_intro_step3,
  EventNames.view_intro_step4,
  EventNames.view_intro_step5,
]

/**
 * The index counts from 0 but the reported value from 1, so the first of five pages reads as 1 of
 * 5. The current dot is 24 wide if `isLong`, otherwise it differs only in colour.
 */
function PageDots({ count, index, isLong }: { count: number; index: number; isLong: boolean }) {
  return (
    <View
      role="progressbar"
      aria-label={t('ONBOARDING_PROGRESS_LABEL')}
      aria-valuemin={1}
      aria-valuemax={count}
      aria-valuenow={index + 1}
      style={styles.dots}
    >
      {pageEvents.slice(0, count).map((name, position) => (
        <View
          key={name}
          style={[
            styles.dot,
            position === index && { backgroundColor: routineGreen60, width: isLong ? 24 : 8 },
          ]}
        />
      ))}
    </View>
  )
}

/** In a browser, a fast swipe would otherwise turn several pages. */
const stopsSwipe = { scrollSnapAlign: 'start', scrollSnapStop: 'always' } as ViewStyle

/**
 * The inline ref is a new function on each render, so React calls it again and the inert state
 * follows `isShown`. A memoized ref without that dependency would keep the first value.
 */
function Slide({ page, isShown }: { page: IntroPage; isShown: boolean }) {
  // The same width that `usePager` receives, so one slide fills exactly one step of the pager.
  const width = useAtomValue(windowWidthAtom)
  const isShort = useIsShortScreen()
  const { title, subTitle } = page
  // A page without a subtitle gets a title box of fixed height, 112 plus a margin of 10. Its title
  // therefore ignores the system's font scaling, which could make it overflow. On short screens,
  // the minimum height of the other titles is dropped to leave room for the picture.
  return (
    <View
      aria-hidden={!isShown}
      ref={view => setInert(view, !isShown)}
      style={[{ flex: 1, width }, stopsSwipe]}
    >
      <ScrollView
        tabIndex={0}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.page, { paddingTop: isShort ? 8 : 48 }]}
      >
        {/* A fixed height, so that the pictures of all pages are level. */}
        <View style={subTitle ? [styles.words, !isShort && styles.level] : styles.videoTitle}>
          <Heading26Bold
            role="heading"
            aria-level={1}
            color={gray100}
            textAlign="center"
            fontSize={subTitle ? 26 : 24}
            allowFontScaling={!!subTitle}
          >
            {t(title)}
          </Heading26Bold>
          {!!subTitle && (
            <Body15Regular color={gray80} textAlign="center">
              {t(subTitle)}
            </Body15Regular>
          )}
        </View>
        {page.renderContent(isShown)}
      </ScrollView>
    </View>
  )
}

/** Presents the app to people who are not signed in, in four or five pages. */
export function IntroScreen() {
  const language = useAtomValue(languageAtom)
  const { top } = useSafeAreaInsets()
  const isFocused = useIsFocused()
  const { variant } = useExperimentVariant(ExperimentId.EX109_INTRO_FUNNEL, true)
  // Any other variant, or none, shows the pages without videos.
  const showsVideos = variant === ExperimentVariant.A
  const pages = getIntroPages(language, showsVideos)
  const width = useAtomValue(windowWidthAtom)
  const { pager, handlers, index, turn } = usePager(pages.length, width, isFocused)
  // Only the variant with videos changes the label on its last page; otherwise the button keeps
  // `INTRO_NEXT_BUTTON` to the end.
  const isReady = showsVideos && index === pages.length - 1

  useEffect(() => {
    // These values are sent as they are and not translated, so the event has the same two values
    // in every language.
    const mode = isLightTheme ? '라이트 모드' : '다크 모드'
    trackEvent({ eventName: EventNames.user_appearance_mode, data: { mode } })
  }, [])
  // Runs for the first page on mount and again whenever the index changes, so returning to a page
  // counts as another view.
  useEffect(() => trackEvent({ eventName: pageEvents[index] }), [index])
  // The effect below depends on the text, so a title is also announced on mount and after a change
  // of language.
  const title = t(pages[index]!.title)
  // Announced, because the focus stays on the button that turns the pages.
  useEffect(() => announce(title), [title])

  function goOn(): void {
    // A truthy result means that the pager handled the press. Only when it could not turn further
    // does the press count as going to sign-in.
    if (turn(1)) return
    trackEvent({ eventName: EventNames.press_navigate_intro_sign_in_button })
    // Korean and Japanese go to `SignIn`; English, for example, goes to `IntroSignIn`.
    const signsInFirst = language === Language.KO || language === Language.JA
    navigateTo(signsInFirst ? RouteName.SignIn : RouteName.IntroSignIn)
  }

  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <PageDots count={pages.length} index={index} isLong={showsVideos} />
      <ScrollView
        {...handlers}
        ref={pager}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        style={styles.pager}
      >
        {pages.map((page, position) => (
          <Slide key={page.title} page={page} isShown={isFocused && position === index} />
        ))}
      </ScrollView>
      <LinearGradient colors={[`${white}00`, white]} style={styles.fade} />
      <StepFooter>
        <StepButton
          label={t(isReady ? 'INTRO_SCREEN_NAVIGATE_BUTTON' : 'INTRO_NEXT_BUTTON')}
          onPress={goOn}
          style={language === Language.JA && styles.square}
        />
      </StepFooter>
    </View>
  )
}

/**
 * The negative margin of `fade` equals its height, so it takes no space of its own and covers the
 * lowest 32 of the pager. It ignores touches, so swipes that begin there still reach the pages.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: white },
  dots: {
    ...ownColors,
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
  },
  dot: { width: 8, height: 8, marginHorizontal: 4, borderRadius: 4, backgroundColor: gray20 },
  // Selecting text would interrupt a mouse drag.
  pager: { flex: 1, userSelect: 'none' },
  page: { alignItems: 'center', paddingHorizontal: 20, paddingBottom: 40 },
  words: { gap: 8, paddingBottom: 24 },
  level: { minHeight: 164 },
  videoTitle: { height: 112, justifyContent: 'center', marginBottom: 10 },
  fade: { height: 32, marginTop: -32, pointerEvents: 'none' },
  square: { borderRadius: 8 },
})
