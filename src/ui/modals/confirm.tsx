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
  /** Of the queue's entry. */
  key: string
  /** It waits until this one is on the screen. */
  route?: RouteName
  negativeButtonLabel?: string
  /** Follows a positive answer, once. */
  onConfirm(): void
  /** Follows every other way of closing, once. */
  onCancel?(): void
}

/** Asks before something lasting is done. */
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
