/*
 * Draws the bar at the bottom of the main tabs and holds the table that describes each tab. The
 * navigator's state decides which tabs there are, their order and which one is selected; the table
 * adds labels, icons, analytics events and news dots. A press is recorded, then announced to the
 * navigator's listeners, and switches the tab only if none of them prevents it. The page titles in
 * the browser use the same labels.
 */
import type { BottomTabBarProps } from '@react-navigation/bottom-tabs'
import { useAtomValue } from 'jotai'
import type { ComponentType } from 'react'
import { Platform, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { AddMenuVeil } from '#/features/home/actions/add-menu-veil'
import { languageAtom } from '#/localization/atoms'
import { type TranslationKey, t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import type { RootState } from '#/store/reducers'
import { gray20, gray80, lightRed30, routineGreen60, white } from '#/ui/colors'
import { Dot } from '#/ui/dot'
import {
  HomeFillIcon,
  HomeIcon,
  ProfileFillIcon,
  ProfileIcon,
  SearchFillIcon,
  SearchIcon,
  SocialFillIcon,
  SocialIcon,
  StatisticIcon,
} from '#/ui/icons'
import type { IconProps } from '#/ui/icons/icon'
import { useKeyboardStatus } from '#/ui/keyboard-status'
import { Touchable } from '#/ui/touchable'
import { Paragraph5 } from '#/ui/typography'

/**
 * Labels are translation keys, not texts, because the table is built once, while the language can
 * change later.
 */
interface Tab {
  label: TranslationKey
  icon: ComponentType<IconProps>
  focusedIcon: ComponentType<IconProps>
  pressed: string
  /** Whether to show a dot on the tab. */
  hasNews?: (state: RootState) => boolean
  /** The accessible name of the dot. */
  newsLabel?: TranslationKey
}

/**
 * Keyed by route name. A route without an entry gets no button, and changing the order here does
 * not move the buttons.
 */
export const tabs: Record<string, Tab | undefined> = {
  [RouteName.Home]: {
    label: 'ROOT_NAVIGATION_HOME_TAB_LABEL',
    icon: HomeIcon,
    focusedIcon: HomeFillIcon,
    pressed: EventNames.press_home_tab,
  },
  [RouteName.Statistics]: {
    label: 'ROOT_NAVIGATION_ACHIEVEMENTS_TAB_LABEL',
    icon: StatisticIcon,
    focusedIcon: StatisticIcon,
    pressed: EventNames.press_statistics_tab,
  },
  [RouteName.RecommendRoutines]: {
    label: 'ROOT_NAVIGATION_ROUTINE_RECOMMEND_TAB_LABEL',
    icon: SearchIcon,
    focusedIcon: SearchFillIcon,
    pressed: EventNames.press_recommend_routine_tab,
    // Without a `newsLabel`, the dot has neither a role nor an accessible name.
    hasNews: state => state.recommendRoutine.isRecommendRoutineTabAlert,
  },
  [RouteName.PeerCuration]: {
    label: 'ROOT_NAVIGATION_SOCIAL_TAB_LABEL',
    icon: SocialIcon,
    focusedIcon: SocialFillIcon,
    pressed: EventNames.press_peer_tab,
    hasNews: state => state.notification.alertShowed,
    newsLabel: 'PEER_CURATION_SCREEN_NOTIFICATIONS_UNREAD_LABEL',
  },
  [RouteName.Profile]: {
    label: 'ROOT_NAVIGATION_MY_PROFILE_TAB_LABEL',
    icon: ProfileIcon,
    focusedIcon: ProfileFillIcon,
    pressed: EventNames.press_profile_tab,
  },
}

/** The five labels need to fit next to each other, so they scale less than other texts. */
const LABEL_SCALE = 1.3
/**
 * Shared with the veil, whose top is moved up by the same amount to reach over the bar's border.
 */
const BORDER = 1

interface TabButtonProps {
  tab: Tab
  isFocused: boolean
  onPress(): void
}

function TabButton({ tab, isFocused, onPress }: TabButtonProps) {
  // Hooks cannot be skipped, so a tab without `hasNews` selects false. The dot also stays away
  // while the tab is selected, even if the state still reports news.
  const hasNews = useAppSelector(state => tab.hasNews?.(state) ?? false)
  const color = isFocused ? routineGreen60 : gray80
  const Icon = isFocused ? tab.focusedIcon : tab.icon
  return (
    <Touchable role="tab" aria-selected={isFocused} onPress={onPress} style={styles.button}>
      <View>
        <Icon width={24} height={24} fillColor={color} />
        {hasNews && !isFocused && (
          <Dot
            role={tab.newsLabel && 'img'}
            aria-label={tab.newsLabel && t(tab.newsLabel)}
            size={4}
            color={lightRed30}
            style={styles.dot}
          />
        )}
      </View>
      <Paragraph5
        fontWeight="500"
        color={color}
        numberOfLines={1}
        maxFontSizeMultiplier={LABEL_SCALE}
        style={styles.label}
      >
        {t(tab.label)}
      </Paragraph5>
    </Touchable>
  )
}

export function TabBar({ state, navigation }: BottomTabBarProps) {
  // The inset is added to the height and kept free as padding: with an inset of 34, the bar is at
  // least 90 high and its buttons stay above the lowest 34.
  const { bottom } = useSafeAreaInsets()
  const { isOpen: isKeyboardOpen } = useKeyboardStatus()
  const isSignedIn = useAppSelector(({ user }) => Boolean(user.profile?.userUid))
  // Re-renders all labels when the language changes.
  const language = useAtomValue(languageAtom)

  // Has to come after all hooks, since their number must not change between renders.
  if (!isSignedIn || (Platform.OS === 'android' && isKeyboardOpen)) return null
  return (
    <View
      key={language}
      role="tablist"
      style={[styles.bar, { minHeight: 56 + bottom, paddingBottom: bottom }]}
    >
      {state.routes.map(({ key, name }, index) => {
        const tab = tabs[name]
        // Skips the button but not the index, so the comparison with `state.index` still fits the
        // routes that follow.
        if (!tab) return null
        const isFocused = state.index === index
        // The selected tab also emits `tabPress`, which lets its screen react, for example by
        // scrolling to the top. The event has to come before navigating, or a listener could not
        // prevent it.
        const press = () => {
          trackEvent({ eventName: tab.pressed })
          const event = navigation.emit({ type: 'tabPress', target: key, canPreventDefault: true })
          if (!isFocused && !event.defaultPrevented) navigation.navigate(name)
        }
        return <TabButton key={key} tab={tab} isFocused={isFocused} onPress={press} />
      })}
      <AddMenuVeil top={-BORDER} />
    </View>
  )
}

/**
 * The dot's left offset equals the icon's width of 24, so it begins at the icon's right edge.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    borderTopWidth: BORDER,
    borderTopColor: gray20,
    backgroundColor: white,
  },
  button: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 7 },
  label: { marginTop: 4, lineHeight: 12 },
  dot: { position: 'absolute', top: 0, left: 24 },
})
