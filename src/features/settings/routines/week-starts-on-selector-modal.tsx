/*
 * Lets the person choose Monday or Sunday as the first day of the week in a bottom sheet. The
 * choice stays local until the button is pressed. Then it goes to the profile and to analytics,
 * the home week and selected date are set anew, the sheet is asked to close and the app widgets
 * are refreshed. Dismissing the sheet saves nothing.
 */
import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { getHomeWeekStartDate } from '#/domain/dates'
import { DayOfTheWeek } from '#/domain/language'
import { capitalize } from '#/domain/texts'
import { languageAtom } from '#/localization/atoms'
import { formatRecurrenceDayToLongString } from '#/localization/date-formats'
import { t } from '#/localization/translation'
import { identifyUserProperty, trackEvent } from '#/services/analytics'
import { EventNames, UserProperty } from '#/services/analytics-names'
import { refreshAppWidgets } from '#/services/widget-refresh'
import { changeProfile } from '#/store/change-profile'
import { useAppStore } from '#/store/hooks'
import { homeWeekStartDateChanged, selectedDateUpdated } from '#/store/slices/home'
import { shouldRefreshPeerListUpdated } from '#/store/slices/navigation'
import { BottomSheet } from '#/ui/bottom-sheet'
import { ActionButton, ButtonBar, GreenRadioButton } from '#/ui/buttons'

/** Mounted each time the sheet opens, so that the stored day is selected initially. */
function Choice({ onSaved }: { onSaved(): void }) {
  // The store itself, not a selector: state is read on mount and in `save`, and store changes do
  // not render this component again.
  const store = useAppStore()
  const language = useAtomValue(languageAtom)
  const [weekStartsOn, setWeekStartsOn] = useState(
    store.getState().user.profile?.weekStartsOn ?? DayOfTheWeek.Sunday,
  )

  const save = () => {
    changeProfile(store, { weekStartsOn })
    // Computed from the picked day rather than from the profile, so it does not depend on when
    // `changeProfile` updates the store.
    store.dispatch(homeWeekStartDateChanged(getHomeWeekStartDate(weekStartsOn)))
    // Moves the selection to the current date, so that a day picked under the old week start does
    // not stay selected.
    store.dispatch(selectedDateUpdated(store.getState().home.currentDate))
    store.dispatch(shouldRefreshPeerListUpdated(true))
    onSaved()
    trackEvent({ eventName: EventNames.press_change_week_starts_on_button, data: { weekStartsOn } })
    identifyUserProperty({ set: { [UserProperty.week_starts_on]: weekStartsOn } })
    refreshAppWidgets()
  }

  return (
    <>
      <View role="radiogroup" style={styles.days}>
        {[DayOfTheWeek.Monday, DayOfTheWeek.Sunday].map(day => (
          <GreenRadioButton
            key={day}
            title={capitalize(formatRecurrenceDayToLongString(day, language))}
            checked={day === weekStartsOn}
            onPress={() => setWeekStartsOn(day)}
          />
        ))}
      </View>
      <ButtonBar>
        <ActionButton label={t('WEEK_STARTS_ON_SELECTOR_MODAL_BUTTON_LABEL')} onPress={save} />
      </ButtonBar>
    </>
  )
}

/**
 * `onRequestClose` serves twice: the sheet gets it for its own dismissal, and `Choice` calls it
 * after saving.
 */
export const WeekStartsOnSelectorModal = (sheet: { isOpen: boolean; onRequestClose(): void }) => (
  <BottomSheet {...sheet} title={t('WEEK_STARTS_ON_SELECTOR_MODAL_TITLE')} swipeFrom="anywhere">
    <Choice onSaved={sheet.onRequestClose} />
  </BottomSheet>
)

const styles = StyleSheet.create({
  days: { gap: 8, paddingVertical: 12, paddingHorizontal: 20 },
})
