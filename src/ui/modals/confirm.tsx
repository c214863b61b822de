import type { ComponentProps } from 'react'
import { t } from '#/localization/translation'
import { showDialog } from '#/services/modality'
import type { RouteName } from '#/services/routes'
import { ConfirmModal } from './confirm-modal'

export interface Question
  extends Pick<
    ComponentProps<typeof ConfirmModal>,
    'pelkoType' | 'title' | 'body' | 'positiveButtonLabel' | 'isPositiveButtonLabelColorRed'
  > {
  /** Identifies the dialog in the queue. */
  key: string
  /** The dialog waits until this route is on the screen. */
  route?: RouteName
  negativeButtonLabel?: string
  /** Runs once, after a positive answer. */
  onConfirm(): void
  /** Runs once, after any other way of closing. */
  onCancel?(): void
}

/** Asks the user to confirm an action. */
export function confirm({ key, route, onConfirm, onCancel, ...question }: Question): void {
  const render = (close: () => boolean) => {
    const cancel = () => {
      if (close()) onCancel?.()
    }
    return (
      <ConfirmModal
        negativeButtonLabel={t('CONFIRM_MODAL_NEGATIVE_BUTTON_LABEL')}
        {...question}
        onRequestClose={cancel}
        onClickNegativeButton={cancel}
        onClickPositiveButton={() => {
          if (close()) onConfirm()
        }}
      />
    )
  }
  showDialog(key, render, route)
}
