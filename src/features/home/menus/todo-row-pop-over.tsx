/*
 * Builds the menu of a to-do's row with three fixed entries: modify, duplicate and delete. The
 * handlers come from useTodoActions, and RowMenu closes the menu before it runs the chosen one.
 */
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import { t } from '#/localization/translation'
import type { Measures } from '#/store/slices/onboarding'
import { dimmedColor, LIGHT_COLORS } from '#/ui/colors'
import { EditIcon, PaperIcon, TrashIcon } from '#/ui/icons'
import { PopOverVariant } from './pop-over'
import { RowMenu } from './row-menu'
import { useTodoActions } from './use-todo-actions'

interface TodoRowPopOverProps {
  info: HomeTableItemInfo
  measures: Measures
  /**
   * Must return false if the menu was closed already, because RowMenu then skips the entry's
   * action and a second press has no effect.
   */
  onClose(): boolean
}

/**
 * The row is drawn without its record cell, and the overlay is dimmedColor in both themes.
 */
export function TodoRowPopOver({ info, ...menu }: TodoRowPopOverProps) {
  const actions = useTodoActions(info)
  return (
    <RowMenu
      {...menu}
      rows={[info]}
      entries={[
        {
          variant: PopOverVariant.Modify,
          buttonLabel: t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_BOTTOM_SHEET_ITEM_PARAGRAPH_1'),
          Icon: EditIcon,
          onPress: actions.modify,
        },
        {
          variant: PopOverVariant.Duplicate,
          buttonLabel: t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_BOTTOM_SHEET_ITEM_PARAGRAPH_2'),
          Icon: PaperIcon,
          onPress: actions.duplicate,
        },
        {
          variant: PopOverVariant.Delete,
          buttonLabel: t('TODO_FORM_SCREEN_DELETE_BUTTON_LABEL'),
          Icon: TrashIcon,
          labelColor: LIGHT_COLORS.lightRed40,
          onPress: actions.remove,
        },
      ]}
      overlayColor={dimmedColor}
      visibleRecordCell={false}
    />
  )
}
