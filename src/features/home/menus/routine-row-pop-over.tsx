/*
 * Builds the menu of a single routine's row and passes it to RowMenu. The list starts from all
 * entries that suit the kind of routine, and a filter then removes those that make sense only
 * while the routine is running. The handlers come from useRoutineActions, which looks the routine
 * up when an entry is pressed, while the choice of entries depends on the row's info at the time
 * of drawing.
 */
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import { isChallengeRoutine } from '#/domain/routines/routine-variant'
import { t } from '#/localization/translation'
import type { Measures } from '#/store/slices/onboarding'
import { LIGHT_COLORS, opacityGray20 } from '#/ui/colors'
import { EditIcon, GraphIcon, LeafIcon, PaperIcon, StopIcon, TrashIcon } from '#/ui/icons'
import { type PopOverEntry, PopOverVariant } from './pop-over'
import { RowMenu } from './row-menu'
import { useRoutineActions } from './use-routine-actions'

interface RoutineRowPopOverProps {
  info: HomeTableItemInfo
  measures: Measures
  onClose(): boolean
}

/**
 * The remaining props, measures and onClose, go to RowMenu unchanged.
 */
export function RoutineRowPopOver({ info, ...menu }: RoutineRowPopOverProps) {
  const actions = useRoutineActions(info)
  const statistics: PopOverEntry = {
    variant: PopOverVariant.Statistics,
    buttonLabel: t('ROUTINE_ROW_POP_OVER_MONTHLY_STATISTICS_LABEL'),
    Icon: GraphIcon,
    onPress: actions.openStatistics,
  }
  const modify: PopOverEntry = {
    variant: PopOverVariant.Modify,
    buttonLabel: t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_BOTTOM_SHEET_ITEM_PARAGRAPH_1'),
    Icon: EditIcon,
    onPress: actions.modify,
  }
  /** A challenge runs only once, from its first day to its last. */
  const notForChallenges: PopOverEntry[] = [
    {
      variant: PopOverVariant.Duplicate,
      buttonLabel: t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_BOTTOM_SHEET_ITEM_PARAGRAPH_2'),
      Icon: PaperIcon,
      onPress: actions.duplicate,
    },
    {
      variant: PopOverVariant.Vacation,
      Icon: LeafIcon,
      ...(info.vacationStartDate
        ? {
            buttonLabel: t('VACATION_RESTART_MODAL_POSITIVE_BUTTON_LABEL'),
            onPress: actions.restart,
          }
        : {
            buttonLabel: t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_BOTTOM_SHEET_ITEM_PARAGRAPH_3'),
            onPress: actions.pause,
          }),
    },
  ]
  // These close the list for challenges too. A running challenge therefore has four entries and a
  // finished one three; other routines have six and four.
  const endings: PopOverEntry[] = [
    {
      variant: PopOverVariant.Finish,
      buttonLabel: t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_BOTTOM_SHEET_ITEM_PARAGRAPH_4'),
      Icon: StopIcon,
      onPress: actions.finish,
    },
    {
      variant: PopOverVariant.Delete,
      buttonLabel: t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_BOTTOM_SHEET_ITEM_PARAGRAPH_5'),
      Icon: TrashIcon,
      labelColor: LIGHT_COLORS.lightRed40,
      onPress: actions.remove,
    },
  ]
  // A finished routine is still in the table if it was done on that day.
  const isFinished = info.finishDate !== null && info.date >= info.finishDate
  // Entries to drop once the routine is finished on the row's day. With a finish date of the 10th,
  // rows on the 10th and later lose both, while a row on the 9th keeps them. The Vacation variant
  // covers pausing as well as restarting, so either form is removed.
  const ofRunning = [PopOverVariant.Vacation, PopOverVariant.Finish]
  return (
    <RowMenu
      {...menu}
      rows={[info]}
      entries={[
        statistics,
        modify,
        ...(isChallengeRoutine(info.routineVariant) ? [] : notForChallenges),
        ...endings,
      ].filter(({ variant }) => !isFinished || !ofRunning.includes(variant))}
      overlayColor={opacityGray20}
    />
  )
}
