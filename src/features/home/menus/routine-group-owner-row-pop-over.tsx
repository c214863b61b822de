/*
 * Builds the menu of a routine group's row: modify, terminate, finish and delete. The handlers
 * come from useRoutineGroupOwnerActions, and RowMenu places the card and draws the group's rows
 * again above the overlay. The distance between the row's day and the home screen's current date
 * decides which entries work. An entry that is refused stays pressable: RowMenu closes the menu
 * first, and then the entry's handler shows the explanation.
 */
import { dayNumber } from '#/domain/dates'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import { type TranslationKey, t } from '#/localization/translation'
import { notify } from '#/services/modality'
import { useAppSelector } from '#/store/hooks'
import type { Measures } from '#/store/slices/onboarding'
import { gray30, gray80, LIGHT_COLORS, opacityGray20 } from '#/ui/colors'
import { EditIcon, StopIcon, TrashIcon, UnclipIcon } from '#/ui/icons'
import { PopOverVariant } from './pop-over'
import { RowMenu } from './row-menu'
import { useRoutineGroupOwnerActions } from './use-routine-group-owner-actions'

const REFUSAL_TIME = 3_000

/** An entry that is not available on the row's day is grey, and a press explains why. */
const unless = (isWrongDay: boolean, refusal: TranslationKey, onPress: () => void) => ({
  labelColor: isWrongDay ? gray30 : gray80,
  onPress: isWrongDay ? () => notify({ text: t(refusal), delay: REFUSAL_TIME }) : onPress,
})

interface RoutineGroupOwnerRowPopOverProps {
  info: HomeTableItemInfo
  measures: Measures
  /**
   * A folded group asks for the rows below it to stay visible even if selectedGroup holds only its
   * own row.
   */
  isFolded: boolean
  /** The group's own row, followed by its visible routines. */
  selectedGroup: readonly HomeTableItemInfo[]
  onClose(): boolean
}

/**
 * The props that are not named here, measures and onClose, go to RowMenu unchanged.
 */
export function RoutineGroupOwnerRowPopOver({
  info,
  selectedGroup,
  isFolded,
  ...menu
}: RoutineGroupOwnerRowPopOverProps) {
  const actions = useRoutineGroupOwnerActions(info)
  // Negative for a past row, 0 for the current date, positive for a later one. Modify and
  // Termination need exactly 0, Finish accepts 0 or less, and Delete has no limit. With the 10th
  // as current date, a row on the 12th gives 2 and greys out the first three entries; a row on the
  // 8th gives -2 and leaves Finish available.
  const daysAhead = useAppSelector(({ home }) => dayNumber(info.date) - dayNumber(home.currentDate))
  return (
    <RowMenu
      {...menu}
      rows={selectedGroup}
      isFolded={isFolded}
      keepsBelowFree={isFolded || selectedGroup.length > 1}
      entries={[
        {
          variant: PopOverVariant.Modify,
          buttonLabel: t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_BOTTOM_SHEET_ITEM_PARAGRAPH_1'),
          Icon: EditIcon,
          ...unless(
            daysAhead !== 0,
            'HOME_ACTION_BUTTON_ROUTINE_GROUP_ITEM_MODIFY_MODAL_FUTURE_DATE_TOAST',
            actions.modify,
          ),
        },
        {
          variant: PopOverVariant.Termination,
          buttonLabel: t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_BOTTOM_SHEET_ITEM_TERMINATION_BUTTON'),
          Icon: UnclipIcon,
          ...unless(
            daysAhead !== 0,
            'HOME_ACTION_BUTTON_ROUTINE_GROUP_ITEM_TERMINATION_MODAL_FUTURE_DATE_TOAST',
            actions.release,
          ),
        },
        {
          variant: PopOverVariant.Finish,
          buttonLabel: t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_BOTTOM_SHEET_ITEM_FINISH_BUTTON'),
          Icon: StopIcon,
          ...unless(
            daysAhead > 0,
            'HOME_ACTION_BUTTON_ROUTINE_GROUP_ITEM_FINISH_MODAL_FUTURE_DATE_TOAST',
            actions.finish,
          ),
        },
        {
          variant: PopOverVariant.Delete,
          buttonLabel: t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_BOTTOM_SHEET_ITEM_PARAGRAPH_5'),
          Icon: TrashIcon,
          labelColor: LIGHT_COLORS.lightRed40,
          onPress: actions.remove,
        },
      ]}
      overlayColor={opacityGray20}
    />
  )
}
