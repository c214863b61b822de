import type { ComponentProps } from 'react'
import { t } from '#/localization/translation'
import { dismissOwn, showModal } from '#/services/modality'
import { ConfirmModal } from './confirm-modal'

interface Question
  extends Pick<
    ComponentProps<typeof ConfirmModal>,
    'pelkoType' | 'title' | 'body' | 'positiveButtonLabel' | 'isPositiveButtonLabelColorRed'
  > {
  /** Of the queue's entry. */
  key: string
  negativeButtonLabel?: string
  /** Follows a positive answer, once. */
  onConfirm(): void
}

/** Asks before something lasting is done. */
export function confirm({ key, onConfirm, ...question }: Question): void {
  const close = () => dismissOwn(key)
  showModal({
    key,
    priority: 1,
    dismiss: 'interaction',
    absoluteFill: true,
    body: (
      <ConfirmModal
        negativeButtonLabel={t('CONFIRM_MODAL_NEGATIVE_BUTTON_LABEL')}
        {...question}
        onRequestClose={close}
        onClickNegativeButton={close}
        onClickPositiveButton={() => {
          if (close()) onConfirm()
        }}
      />
    ),
  })
}
