import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { RoutineFilterState } from '#/domain/enums'
import { SwitchRow } from '#/features/settings/parts'
import { t } from '#/localization/translation'
import { kvStorage } from '#/platform/storage'
import { trackEvent } from '#/services/analytics'
import { formatBoolean } from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import {
  allItemsVisibilityUpdated,
  completedRoutinesVisibilityUpdated,
  completedTodosVisibilityUpdated,
} from '#/store/slices/home'
import { BottomSheet } from '#/ui/bottom-sheet'
import { gray60 } from '#/ui/colors'
import { Headline5 } from '#/ui/typography'

/**
 * The keys must be boolean fields of the home state, because the switch uses them to read its
 * value. The storage keys name what stays visible while two of the flags name what is hidden, but
 * the value is stored uninverted: true under uncompletedRoutines means that completed routines are
 * hidden. The event types are fixed strings that bypass t, so analytics gets the same value in
 * each language.
 */
const filters = {
  isCompletedRoutinesHidden: {
    label: 'FILTER_BOTTOM_SHEET_MODAL_UNCOMPLETED_ROUTINE_VISIBLE_FILTER_TITLE',
    updated: completedRoutinesVisibilityUpdated,
    storageKey: RoutineFilterState.uncompletedRoutines,
    eventType: '달성 루틴 안보기',
  },
  isAllItemsVisible: {
    label: 'FILTER_BOTTOM_SHEET_MODAL_ALL_ROUTINE_VISIBLE_FILTER_TITLE',
    updated: allItemsVisibilityUpdated,
    storageKey: RoutineFilterState.all,
    eventType: '모든 요일 루틴 보기',
  },
  isCompletedTodosHidden: {
    label: 'FILTER_BOTTOM_SHEET_MODAL_UNCOMPLETED_TODO_VISIBLE_FILTER_TITLE',
    updated: completedTodosVisibilityUpdated,
    storageKey: RoutineFilterState.uncompletedTodos,
    eventType: '달성 투두 안보기',
  },
} as const

function FilterSwitch({ flag }: { flag: keyof typeof filters }) {
  const dispatch = useAppDispatch()
  const isOn = useAppSelector(({ home }) => home[flag])
  const { label, updated, storageKey, eventType } = filters[flag]
  // Takes the new value from isOn and ignores whatever the row passes. If the switch is off, the
  // event reports on, the store receives true and the storage receives 'true'.
  const toggle = () => {
    trackEvent({
      eventName: EventNames.press_home_filter_toggle,
      data: { type: eventType, value: formatBoolean(!isOn) },
    })
    dispatch(updated(!isOn))
    // Saved as the text 'true' or 'false', so code that reads it has to compare strings: 'false'
    // is itself truthy.
    kvStorage.set(storageKey, String(!isOn))
  }
  return <SwitchRow label={t(label)} checked={isOn} onChange={toggle} />
}

/** The filters of the home table. They are saved on the device, not in the account. */
export function FilterBottomSheetModal(sheet: { isOpen: boolean; onRequestClose(): void }) {
  // Added to the padding below, so the last switch clears the system's bottom area: an inset of 34
  // gives 34 + 32 = 66.
  const { bottom } = useSafeAreaInsets()
  return (
    <BottomSheet
      {...sheet}
      title={t('SETTINGS_SCREEN_ROUTINE_TODO_FILTER_LABEL')}
      swipeFrom="anywhere"
    >
      <View style={[styles.content, { paddingBottom: bottom + 32 }]}>
        <Headline5 role="heading" color={gray60}>
          {t('FILTER_BOTTOM_SHEET_MODAL_UNCOMPLETED_ROUTINE_FILTER_TITLE')}
        </Headline5>
        <FilterSwitch flag="isCompletedRoutinesHidden" />
        <FilterSwitch flag="isAllItemsVisible" />
        <Headline5 role="heading" color={gray60} style={styles.todos}>
          {t('FILTER_BOTTOM_SHEET_MODAL_TOOD_FILTER_TITLE')}
        </Headline5>
        <FilterSwitch flag="isCompletedTodosHidden" />
      </View>
    </BottomSheet>
  )
}

const styles = StyleSheet.create({
  content: { paddingTop: 12, paddingHorizontal: 20 },
  todos: { marginTop: 24 },
})
