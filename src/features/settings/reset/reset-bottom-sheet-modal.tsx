/*
 * Offers the erasing of routines and retrospects in a bottom sheet, as a shorter way to the same
 * reset that the full screen uses. The selection lives inside the sheet's content and is passed up
 * on submit; the outer component then closes the sheet, opens the warning and, once confirmed,
 * starts the reset.
 */
import { useState } from 'react'
import { t } from '#/localization/translation'
import { BottomSheet } from '#/ui/bottom-sheet'
import { Checklist } from '#/ui/form/checklist'
import { ConfirmModalPelkoType, confirm } from '#/ui/modals'
import { useReset } from './use-reset'

/**
 * The keys are both the checklist's items, in this order, and the source of the type below. Adding
 * a key also affects nameTargets, which is written for exactly these two.
 */
const labels = {
  routines: 'RESET_BOTTOM_SHEET_MODAL_ROUTINE_BUTTON_LABEL',
  retrospects: 'RESET_BOTTOM_SHEET_MODAL_RETROSPECTS_BUTTON_LABEL',
} as const

type ResetTarget = keyof typeof labels

function nameTargets(targets: ResetTarget[]): string {
  // With two possible targets, more than one means both, so a single combined text is enough.
  if (targets.length > 1) return t('RESET_BOTTOM_SHEET_MODAL_ROUTINE_AND_RETROSPECTS')
  return t(targets.includes('routines') ? 'COMMON_ROUTINE' : 'COMMON_RETROSPECTS')
}

/** Mounted each time the sheet opens, so that nothing is selected initially. */
function Choices({ onSubmit }: { onSubmit(targets: ResetTarget[]): void }) {
  // Besides the ticks, this list decides the submit label: the key ends in 1 while nothing is
  // chosen and in 2 from the first tick on.
  const [targets, setTargets] = useState<ResetTarget[]>([])
  return (
    <Checklist
      title={t('RESET_BOTTOM_SHEET_MODAL_TITLE')}
      allLabel={t('RESET_BOTTOM_SHEET_MODAL_ALL_BUTTON_LABEL')}
      items={Object.keys(labels) as ResetTarget[]}
      labelOf={target => t(labels[target])}
      chosen={targets}
      onChange={setTargets}
      submitLabel={t(`RESET_BOTTOM_SHEET_MODAL_SUBMIT_BUTTON_LABEL${targets.length === 0 ? 1 : 2}`)}
      onSubmit={() => onSubmit(targets)}
    />
  )
}

export function ResetBottomSheetModal(sheet: { isOpen: boolean; onRequestClose(): void }) {
  // Called out here rather than in Choices, whose life is tied to the sheet being open, while the
  // reset starts after the sheet was asked to close.
  const { reset } = useReset()

  function warn(targets: ResetTarget[]): void {
    // The sheet is asked to close before the warning opens, so the list has to arrive as an
    // argument instead of being read from the sheet's state.
    sheet.onRequestClose()
    confirm({
      key: 'ResetWarningModal',
      pelkoType: ConfirmModalPelkoType.warning,
      // The title must not mention routines if they are not deleted.
      title: t(
        targets.includes('routines')
          ? 'RESET_BOTTOM_SHEET_MODAL_WARNING_MODAL_TITLE'
          : 'RECORDS_RESET_SCREEN_WARNING_MODAL_TITLE',
      ),
      body: t('RESET_BOTTOM_SHEET_MODAL_WARNING_MODAL_CONTENT'),
      negativeButtonLabel: t('RESET_BOTTOM_SHEET_MODAL_NEGATIVE_BUTTON_LABEL'),
      positiveButtonLabel: t('RESET_BOTTOM_SHEET_MODAL_POSITIVE_BUTTON_LABEL'),
      isPositiveButtonLabelColorRed: true,
      onConfirm: () => void reset(targets, nameTargets(targets)),
    })
  }

  return (
    <BottomSheet {...sheet} aria-label={t('RESET_BOTTOM_SHEET_MODAL_TITLE')}>
      <Choices onSubmit={warn} />
    </BottomSheet>
  )
}
