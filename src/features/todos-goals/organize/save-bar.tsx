/*
 * Provides the footer button that saves a changed order after a confirmation, together with the
 * props through which a panel reports its edits and saves. The button stays disabled until
 * something is modified, and pressing it only opens the modal.
 */
import { t } from '#/localization/translation'
import { ActionButton, ButtonBar } from '#/ui/buttons'
import { ConfirmModalPelkoType, confirm } from '#/ui/modals'

export interface PanelProps {
  isModified: boolean
  onModify(): void
  onSaved(eventName: string): void
}

/**
 * onSave is handed to the modal as onConfirm and is not called by the press itself, so callers
 * must not expect a save before the person agrees.
 */
export const SaveBar = ({ isModified, onSave }: { isModified: boolean; onSave(): void }) => (
  <ButtonBar>
    <ActionButton
      label={t('ORGANIZE_ITEM_SCREEN_SUBMIT_BUTTON_LABEL')}
      disabled={!isModified}
      onPress={() =>
        confirm({
          key: 'organizeItemGoBackModal',
          pelkoType: ConfirmModalPelkoType.check,
          title: t('ORGANIZE_ITEM_SCREEN_SUBMIT_CONFIRM_MODAL_TITLE'),
          body: t('ORGANIZE_ITEM_SCREEN_SUBMIT_CONFIRM_MODAL_DESCRIPTION'),
          negativeButtonLabel: t('ORGANIZE_ITEM_SCREEN_SUBMIT_CONFIRM_MODAL_NEGATIVE_BUTTON_LABEL'),
          positiveButtonLabel: t('ORGANIZE_ITEM_SCREEN_SUBMIT_CONFIRM_MODAL_POSITIVE_BUTTON_LABEL'),
          onConfirm: onSave,
        })
      }
    />
  </ButtonBar>
)
