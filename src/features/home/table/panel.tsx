/*
 * Turns the home data into the ordered entries that the frame draws, and answers presses on its
 * rows. Entries are item ids mixed with group markers: an id becomes a row that reads its own item
 * from the store, a marker becomes a gap. A press on a row's text leads to the row menu, a long
 * press on its record cell to the option bar. Both handlers read the store when the event happens,
 * not when the panel renders.
 */
import { HomeTabValue } from '#/domain/enums'
import { GROUP_END, isGroupMarker } from '#/domain/home-table/home-table'
import { type HomeTableItemInfo, HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { getIsFirst, getIsLast } from '#/domain/home-table/organize'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { raiseFlag } from '#/store/raise-flag'
import type { Measures } from '#/store/slices/onboarding'
import { VerticalSpacer } from '#/ui/layout'
import { HomeTableFrame } from './frame'
import type { HomeTablePanelProps } from './panel-props'
import { FIRST_REST_DAY, showRestTip } from './record-toasts'
import { StoredHomeTableRow } from './stored-row'
import { useHintedGroup } from './timer-tooltip'
import { useHomeTableData } from './use-home-table-data'
import { useRecordActions } from './use-record-actions'
import { closeRecordOptions, useRecordOptions } from './use-record-options'
import { useStoredFilters } from './use-stored-filters'
import { useTimeFilter } from './use-time-filter'
import { useTutorialRows } from './use-tutorial-rows'

/** One gap separates a group from the rows or the group next to it. */
export function Gap({ entries, index }: { entries: readonly string[]; index: number }) {
  // The end of a group needs a gap; its start needs one only if something other than a group's end
  // precedes it. For two adjacent groups, START a END START b END, index 0 gives none, index 2
  // gives one and index 3 gives none, so the groups are 12 apart and not 24.
  const isNeeded = entries[index] === GROUP_END || (index > 0 && entries[index - 1] !== GROUP_END)
  return isNeeded && <VerticalSpacer size={12} />
}

export function HomeTablePanel({ openRowMenu, ...frame }: HomeTablePanelProps) {
  const store = useAppStore()
  const { getState } = store
  const { timeFilter, handlePressTimeFilter } = useTimeFilter({ selectedTab: HomeTabValue.routine })
  const {
    homeTableDataIds: entries,
    sequenceById,
    hasGroups,
    firstTimerGroupId,
    foldingInfo,
    handleUpdateFoldingInfo,
  } = useHomeTableData({
    isAllRoutineVisible: useAppSelector(({ home }) => home.isAllItemsVisible),
    isCompletedRoutinesHidden: useAppSelector(({ home }) => home.isCompletedRoutinesHidden),
    timeFilter,
  })
  const { place, openRecordOptions } = useRecordOptions()
  const { rowReports, optionHandlers } = useRecordActions()
  const hasTutorial = useTutorialRows(entries)
  const hintedGroup = useHintedGroup(firstTimerGroupId)
  useStoredFilters()

  const pressRow = (info: HomeTableItemInfo, isCensored: boolean, measures: Measures | null) => {
    const { home } = getState()
    // Comes before the check for an open bar, so a press on a censored or unmeasurable row does
    // not even close that bar.
    if (isCensored || !measures) return
    // While a row is selected, a press on any row's text only closes the option bar. It takes a
    // second press to open the menu.
    if (home.selectedInfo) {
      closeRecordOptions(store)
      return
    }
    trackEvent({ eventName: EventNames.press_active_routine })
    const start = entries.indexOf(info.id)
    // For START g r1 r2 END and owner g, the slice runs from 1 to 4 and yields g, r1, r2. For
    // other rows the slice goes unused, whatever it holds.
    const group = entries.slice(start, entries.indexOf(GROUP_END, start))
    openRowMenu({
      info,
      measures,
      selectedGroup:
        info.variant === HomeTableItemVariant.GroupOwner
          ? group.flatMap(id => home.homeTableData.dataById[id] ?? [])
          : [],
      isFolded: foldingInfo[info.id] === true,
    })
  }

  const holdRecord = async (
    info: HomeTableItemInfo,
    isCensored: boolean,
    measures: Measures | null,
  ) => {
    // Taken before the wait, so the checks below use the profile and day count from the moment of
    // the long press.
    const { user } = getState()
    if (!(await openRecordOptions(info, isCensored, measures)) || !user.profile) return
    const flags = user.profile.interactionFlag
    if (!flags.habitRecordRestOnboardingComplete && user.dayCount >= FIRST_REST_DAY)
      raiseFlag(user.profile, 'habitRecordRestOnboardingComplete')
    // Tests the same snapshot as the condition above, with the opposite value of the first flag,
    // so one long press never does both. From day 4, one press raises the onboarding flag and a
    // later one can show the tip.
    if (flags.habitRecordRestOnboardingComplete && !flags.firstHabitRecordRestSubmit)
      showRestTip(user)
  }

  // The row reports are spread before the three handlers named after them, so the panel's own
  // handlers win if a name occurs twice.
  return (
    <HomeTableFrame
      {...frame}
      variant={HomeTableItemVariant.Routine}
      entries={entries}
      timeFilter={timeFilter}
      onPressTimeFilter={handlePressTimeFilter}
      optionPlace={place}
      optionHandlers={optionHandlers}
      renderEntry={(entry, index) =>
        isGroupMarker(entry) ? (
          <Gap entries={entries} index={index} />
        ) : (
          <StoredHomeTableRow
            id={entry}
            seq={sequenceById[entry]}
            isFirst={getIsFirst(index, entries)}
            isLast={getIsLast(index, entries)}
            isFolded={foldingInfo[entry] === true}
            shouldHighlightBorder={!hasGroups}
            hasTimerTooltip={entry === hintedGroup}
            tutorialIndex={index === 0 || hasTutorial ? index : undefined}
            {...rowReports}
            onPressHomeTableRow={pressRow}
            onLongPressRecordCell={holdRecord}
            onPressFolding={handleUpdateFoldingInfo}
          />
        )
      }
    />
  )
}
