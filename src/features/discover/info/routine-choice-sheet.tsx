/*
 * Lets the person pick which routines of a set to add, starting with all of them chosen. The
 * parent controls whether the sheet is open, while the selection lives here. Submitting asks the
 * parent to close the sheet and hands over the selection after the closing time.
 */
import { useState } from 'react'
import type { RoutineSetRoutineInfo } from '#/features/discover/content/routine-set'
import { t } from '#/localization/translation'
import { BottomSheet } from '#/ui/bottom-sheet'
import { Checklist } from '#/ui/form/checklist'
import { describeDays } from './new-routines'

/** The time that the sheet needs to slide out. */
const CLOSING_TIME = 300

interface SheetProps {
  isOpen: boolean
  onRequestClose(): void
  defaultRoutines: RoutineSetRoutineInfo[]
  /** `chosen` is in the order of selection. */
  onPressCreateRoutineButton(chosen: RoutineSetRoutineInfo[]): void
}

export function BottomSheetModalWithRecommendRoutines({
  isOpen,
  onRequestClose,
  defaultRoutines,
  onPressCreateRoutineButton,
}: SheetProps) {
  // The default counts on the first render only. The page keeps this component mounted, so a
  // selection survives closing and reopening the sheet.
  const [chosen, setChosen] = useState(defaultRoutines)
  const heading = t('RECOMMEND_ROUTINE_INFO_SCREEN_ADD_ROUTINE_MODAL_HEADLINE')

  const submit = () => {
    // The button can still be pressed while the sheet slides out.
    if (!isOpen) return
    onRequestClose()
    // Passes the selection as it was at the press, even if the list changes while the sheet slides
    // out.
    setTimeout(() => onPressCreateRoutineButton(chosen), CLOSING_TIME)
  }

  // A label is the title, a no-break space, a dot and the days. For a daily routine the days are
  // an empty text, which the filter drops, so the title stands alone without a dot.
  return (
    <BottomSheet
      isOpen={isOpen}
      onRequestClose={onRequestClose}
      aria-label={heading}
      swipeFrom="top"
    >
      <Checklist
        title={heading}
        allLabel={t('RECOMMEND_ROUTINE_INFO_SCREEN_ADD_ROUTINE_MODAL_PARAGRAPH')}
        items={defaultRoutines}
        labelOf={routine => [routine.title, describeDays(routine)].filter(Boolean).join('\u00a0· ')}
        chosen={chosen}
        onChange={setChosen}
        submitLabel={t('RECOMMEND_ROUTINE_INFO_SCREEN_ADD_ROUTINE_MODAL_FIXED_BUTTON_LABEL')}
        onSubmit={submit}
      />
    </BottomSheet>
  )
}
