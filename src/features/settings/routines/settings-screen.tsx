/*
 * Renders the routine settings as groups of rows, where a press navigates to another screen, opens
 * a bottom sheet or opens the ratio dialog. The ratio and the first day of the week come from the
 * profile in the store, so the rows show new values once the store changes. Which sheet is open is
 * local state, shared by the two modals at the end of the page. Arriving from onboarding opens the
 * ratio dialog at once.
 */
import { useAtomValue } from 'jotai'
import { type ComponentType, type ReactNode, useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { DayOfTheWeek } from '#/domain/language'
import { DEFAULT_GREEN_LIGHT_SUCCESS_RATIO } from '#/domain/lights/traffic-light'
import { capitalize } from '#/domain/texts'
import { languageAtom } from '#/localization/atoms'
import { formatRecurrenceDayToLongString } from '#/localization/date-formats'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo, type ScreenProps } from '#/services/navigation'
import { ManageGoalEnterRoute } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { gray10, gray50, gray60, gray70, gray90, highlightColor13, white } from '#/ui/colors'
import { ArrowRightIcon, LeafIcon } from '#/ui/icons'
import type { IconProps } from '#/ui/icons/icon'
import {
  BeachIcon,
  CirclePercentIcon,
  CircleShareIcon,
  DateIcon,
  EyeIcon,
  TargetIcon,
} from '#/ui/icons/later'
import { Page } from '#/ui/screen/page'
import { Touchable } from '#/ui/touchable'
import { Paragraph1, Paragraph3 } from '#/ui/typography'
import { FilterBottomSheetModal } from './filter-bottom-sheet-modal'
import { openRatioSelector } from './green-light-success-ratio-selector'
import { WeekStartsOnSelectorModal } from './week-starts-on-selector-modal'

/**
 * `description` goes below the label, and `value` at the right edge before the arrow. Both are
 * left out when undefined or empty.
 */
interface RowProps {
  Icon: ComponentType<IconProps>
  label: string
  description?: string
  value?: string
  onPress(): void
}

/**
 * `!!` turns an empty string into false; otherwise the bare string would become a child of a View,
 * and React Native accepts text only inside Text components.
 */
const Row = ({ Icon, label, description, value, onPress }: RowProps) => (
  <Touchable onPress={onPress} style={styles.row}>
    <Icon width={24} height={24} fillColor={gray70} />
    <View style={styles.texts}>
      <Paragraph1 color={gray90}>{label}</Paragraph1>
      {!!description && <Paragraph3 color={gray60}>{description}</Paragraph3>}
    </View>
    {!!value && <Paragraph1 color={gray70}>{value}</Paragraph1>}
    <ArrowRightIcon width={16} height={16} fillColor={gray50} />
  </Touchable>
)

/**
 * The group draws the bottom border and each row its own top border, so two rows get three lines:
 * above, between and below.
 */
const Group = ({ children }: { children: ReactNode }) => (
  <View style={styles.group}>{children}</View>
)

export default function SettingsScreen({ route }: ScreenProps<RouteName.Settings>) {
  const profile = useAppSelector(({ user }) => user.profile)
  const language = useAtomValue(languageAtom)
  // A single value names the open sheet, so the two cannot be open together. Undefined closes
  // both.
  const [sheet, setSheet] = useState<'filters' | 'weekStart'>()
  const closeSheet = () => setSheet(undefined)

  const from = route.params?.from
  // Depends on `from` alone, so saving a ratio, which renders the screen again, does not reopen
  // the dialog. It stands before the early return because React needs the same hooks in the same
  // order on every render.
  useEffect(() => {
    if (from === 'onboarding') openRatioSelector()
  }, [from])

  if (!profile) return null
  // A profile without its own ratio shows the default. The row rounds the product to a whole
  // percentage, for example 0.7 to '70%'.
  const ratio = profile.greenLightSuccessRatio ?? DEFAULT_GREEN_LIGHT_SUCCESS_RATIO
  const firstDay =
    profile.weekStartsOn === DayOfTheWeek.Sunday ? DayOfTheWeek.Sunday : DayOfTheWeek.Monday

  return (
    <Page color={highlightColor13} style={styles.page}>
      <Group>
        <Row
          Icon={TargetIcon}
          label={t('CONSTANTS_PAYMENT_FEATURES_ROUTINE_GOAL')}
          onPress={() => {
            navigateTo(RouteName.ManageGoal, { from: ManageGoalEnterRoute.home })
            trackEvent({ eventName: EventNames.press_home_manage_goal_button })
          }}
        />
      </Group>
      <Group>
        <Row
          Icon={EyeIcon}
          label={t('SETTINGS_SCREEN_ROUTINE_TODO_FILTER_LABEL')}
          onPress={() => setSheet('filters')}
        />
        <Row
          Icon={CirclePercentIcon}
          label={t('ROUTINE_SETTINGS_SCREEN_GREEN_LIGHT_RATIO_LABEL')}
          value={`${Math.round(ratio * 100)}%`}
          onPress={openRatioSelector}
        />
        <Row
          Icon={DateIcon}
          label={t('ROUTINE_SETTINGS_SCREEN_WEEK_STARTS_ON_SELECTOR_BUTTON_LABEL')}
          value={capitalize(formatRecurrenceDayToLongString(firstDay, language))}
          onPress={() => {
            setSheet('weekStart')
            trackEvent({ eventName: EventNames.press_select_week_starts_on_button })
          }}
        />
      </Group>
      <Group>
        <Row
          Icon={LeafIcon}
          label={t('ROUTINE_SETTINGS_SCREEN_REST_ROUTINE_BUTTON_LABEL')}
          onPress={() => navigateTo(RouteName.VacationRoutine)}
        />
        <Row
          Icon={BeachIcon}
          label={t('ROUTINE_SETTINGS_SCREEN_VACATION_BUTTON_LABEL')}
          description={t('ROUTINE_SETTINGS_SCREEN_VACATION_DESCRIPTION')}
          onPress={() => {
            trackEvent({ eventName: EventNames.press_user_rest_button_in_profile_info })
            navigateTo(RouteName.Rest)
          }}
        />
      </Group>
      <Group>
        <Row
          Icon={CircleShareIcon}
          label={t('ROUTINE_SETTINGS_SCREEN_SHARE_ROUTINE')}
          onPress={() => {
            trackEvent({ eventName: EventNames.press_share_button, data: { from: 'setting' } })
            navigateTo(RouteName.SaveRoutineFeed)
          }}
        />
      </Group>
      <FilterBottomSheetModal isOpen={sheet === 'filters'} onRequestClose={closeSheet} />
      <WeekStartsOnSelectorModal isOpen={sheet === 'weekStart'} onRequestClose={closeSheet} />
    </Page>
  )
}

/**
 * The page adds no side padding, so groups can span its width while rows keep their own 20. An
 * icon of 24 with 12 of padding above and below and a border of 1 makes 49, so `minHeight` raises
 * short rows to 60. `flex: 1` on the texts pushes the value and the arrow to the right edge.
 */
const styles = StyleSheet.create({
  page: { gap: 12, paddingTop: 12, paddingHorizontal: 0 },
  group: { borderBottomWidth: 1, borderColor: gray10, backgroundColor: white },
  row: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    paddingHorizontal: 20,
    borderTopWidth: 1,
    borderColor: gray10,
  },
  texts: { flex: 1 },
})
