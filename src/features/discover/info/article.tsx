// The layout of the pages for sets and articles.

import { LinearGradient } from 'expo-linear-gradient'
import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import type { Picture, RoutineSetPageInfo } from '#/features/discover/content/routine-set'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { goBack } from '#/services/navigation'
import { SubmitButton } from '#/ui/buttons'
import {
  gray5,
  gray70,
  gray80,
  gray90,
  LIGHT_COLORS,
  opacityGray40,
  opacityGray50,
  ownColors,
  routineGreen50,
  white,
} from '#/ui/colors'
import { ArrowBackIcon } from '#/ui/icons/later'
import { Image } from '#/ui/image'
import { useHeaderButtons } from '#/ui/screen/header-buttons'
import { Touchable } from '#/ui/touchable'
import { Headline2, Headline3, Headline4, Paragraph1, Paragraph4 } from '#/ui/typography'

interface HeaderProps {
  title: string
  picture: Picture
  /**
   * The labels are used as React keys, so they must differ within one page.
   */
  tags?: RoutineSetPageInfo['categories']
}

/**
 * The order of the children is the order of the layers: picture, veil, gradient, then the back
 * button and the titles. Moving one of the first three further down would cover the text. The top
 * inset is padding, so it moves the button and titles below the status bar, while the absolutely
 * positioned layers still reach the edge of the screen.
 */
function Header({ title, picture, tags = [] }: HeaderProps) {
  const { top } = useSafeAreaInsets()
  return (
    <View style={[styles.header, { paddingTop: top }]}>
      <Image source={picture} style={StyleSheet.absoluteFill} />
      <View style={styles.veil} />
      {/* Some pictures are white behind the title. */}
      <LinearGradient
        colors={[opacityGray50, 'transparent']}
        start={{ x: 0, y: 1 }}
        end={{ x: 0.6, y: 0 }}
        style={StyleSheet.absoluteFill}
      />
      <Touchable aria-label={t('COMMON_BACK')} onPress={goBack} style={styles.back}>
        <ArrowBackIcon width={25} height={25} fillColor={LIGHT_COLORS.white} />
      </Touchable>
      <View style={styles.titles}>
        <View style={styles.tags}>
          {tags.map(({ label, backgroundColor }) => (
            <View key={label} style={[styles.tag, { backgroundColor }]}>
              <Paragraph4 color={gray70} fontWeight="500">
                {label}
              </Paragraph4>
            </View>
          ))}
        </View>
        <Headline2 role="heading" aria-level={1} color={LIGHT_COLORS.white} style={styles.title}>
          {title}
        </Headline2>
      </View>
    </View>
  )
}

const trackScroll = () =>
  trackEvent({ eventName: EventNames.scroll_recommend_routine_set_info_page })

interface ArticleProps extends HeaderProps {
  children: ReactNode
  /** Shown on a grey background that continues to the end of the page. */
  closing?: ReactNode
  /**
   * Decides just whether scrolling sends events. The layout is the same either way.
   */
  isScrollTracked?: boolean
  /** The button that stays visible below the text. */
  action?: { label: string; onPress(): void }
}

/**
 * Stacks the header, a white block for the text and a grey block for `closing` in one scroll view,
 * with an optional button bar below it. The rest parameter collects the props of `Header`, so a
 * prop added to `HeaderProps` reaches the header without a change here.
 */
export function Article({ children, closing, isScrollTracked, action, ...header }: ArticleProps) {
  const { bottom } = useSafeAreaInsets()
  useHeaderButtons({ title: header.title })
  // The event goes first, so it does not depend on what the action does, such as leaving the page
  // or throwing. The optional call satisfies the type checker, as the button that uses this
  // function is rendered only when there is an action.
  const trackAndAct = () => {
    trackEvent({ eventName: EventNames.press_recommend_routine_set_info_cta })
    action?.onPress()
  }
  // The bottom inset is applied in one place: in the bar if there is an action, otherwise at the
  // end of the scrolled content. With an inset of 34, the bar is at least 90 + 34 = 124 high and
  // the content ends with a padding of 28. Without an action, the content ends with 28 + 34 = 62.
  return (
    <View style={styles.page}>
      <ScrollView
        showsVerticalScrollIndicator={false}
        onScroll={isScrollTracked ? trackScroll : undefined}
        scrollEventThrottle={8}
        style={styles.ground}
        contentContainerStyle={styles.column}
      >
        <Header {...header} />
        <View style={styles.text}>{children}</View>
        <View style={{ paddingBottom: 28 + (action ? 0 : bottom) }}>{closing}</View>
      </ScrollView>
      {action && (
        <View style={[styles.bar, { minHeight: 90 + bottom, paddingBottom: bottom }]}>
          <SubmitButton background={routineGreen50} onPress={trackAndAct} style={styles.button}>
            <Headline4 color={LIGHT_COLORS.oliveGreen100}>{action.label}</Headline4>
          </SubmitButton>
        </View>
      )}
    </View>
  )
}

interface SectionProps {
  heading: string
  icon?: ReactNode
  children: ReactNode
}

/**
 * A section brings its own space above and none below, so sections can be stacked in any order.
 * The white text block adds the space after the last one. The heading may shrink, so a long one
 * wraps beside its icon instead of running out of the row.
 */
export const Section = ({ heading, icon, children }: SectionProps) => (
  <View style={styles.section}>
    <View style={styles.heading}>
      {icon}
      <Headline3 role="heading" color={gray90} style={styles.headingText}>
        {heading}
      </Headline3>
    </View>
    {children}
  </View>
)

export const BodyText = ({ children }: { children: ReactNode }) => (
  <Paragraph1 color={gray80} style={styles.body}>
    {children}
  </Paragraph1>
)

/**
 * Has the same grey as the page's ground, so it looks like a gap in the white block. Its margin of
 * 28 matches the top padding of the section that follows, which keeps the space even on both
 * sides.
 */
export const Band = () => <View style={styles.band} />

/**
 * `ground` colours the scroll view itself, so the grey also shows beside the column on screens
 * wider than 600 and below short content. `text` has to paint its own white over it.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: white },
  ground: { backgroundColor: gray5 },
  column: { width: '100%', maxWidth: 600, alignSelf: 'center' },
  header: { ...ownColors, minHeight: 261, justifyContent: 'space-between' },
  veil: { ...StyleSheet.absoluteFill, backgroundColor: opacityGray40 },
  back: { alignSelf: 'flex-start', padding: 16 },
  titles: { width: '70%', maxWidth: 400, gap: 8, marginLeft: 20, marginBottom: 27 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  tag: { paddingVertical: 2, paddingHorizontal: 10, borderRadius: 100 },
  title: { lineHeight: 32 },
  text: { paddingBottom: 28, backgroundColor: white },
  section: { gap: 10, paddingTop: 28, paddingHorizontal: 21 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  headingText: { flexShrink: 1 },
  body: { fontSize: 15, lineHeight: 25 },
  band: { height: 8, marginTop: 28, backgroundColor: gray5 },
  bar: { alignItems: 'center', justifyContent: 'center', borderTopWidth: 1, borderColor: gray5 },
  button: { width: '85%', maxWidth: 500 },
})
