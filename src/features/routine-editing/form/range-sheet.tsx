/*
 * Offers the possible ranges of an edit as buttons in a bottom sheet and reports the chosen one to
 * its owner. It saves nothing itself: the open state and the saving both belong to the screen that
 * renders it. The wording includes the date selected on Home, which is also the day that the edit
 * hook reads from the store when it saves.
 */
import { useAtomValue } from 'jotai'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { type TranslationKey, t } from '#/localization/translation'
import { useAppSelector } from '#/store/hooks'
import { BottomSheet } from '#/ui/bottom-sheet'
import { gray60 } from '#/ui/colors'
import { BottomSheetModalItem, BottomSheetModalWrapper } from '#/ui/form/form-components'
import { RichText } from '#/ui/rich-text'
import { Paragraph2 } from '#/ui/typography'
import { EditRange } from './use-edit-routine'

/**
 * The Record type makes the compiler demand a label for a newly added range.
 */
const labels: Record<EditRange, TranslationKey> = {
  [EditRange.EveryDay]: 'ROUTINE_FORM_SCREEN_MODIFY_RANGE_MODAL_BUTTON_LABEL_EVERY',
  [EditRange.SelectedDay]: 'ROUTINE_FORM_SCREEN_MODIFY_RANGE_MODAL_BUTTON_LABEL_SELECTED_DAY',
  [EditRange.FromSelectedDay]: 'ROUTINE_FORM_SCREEN_MODIFY_RANGE_MODAL_BUTTON_LABEL_AFTER',
}

interface RangeSheetProps {
  isOpen: boolean
  onRequestClose(): void
  /** A challenge can only be changed for all its days. */
  isChallenge: boolean
  onChoose(range: EditRange): void
}

/** Asks which days an edit applies to. */
export function RangeSheet({ isOpen, onRequestClose, isChallenge, onChoose }: RangeSheetProps) {
  const language = useAtomValue(languageAtom)
  const selectedDate = useAppSelector(({ home }) => home.selectedDate)
  const date = formatLocaleDateString(selectedDate, 'month_long_day_numeric', language)
  // Object.values keeps the order in which the enum declares its members, so that order is also
  // the order of the buttons.
  const ranges = isChallenge ? [EditRange.EveryDay] : Object.values(EditRange)
  return (
    <BottomSheet
      aria-label={t('ROUTINE_FORM_SCREEN_MODIFY_RANGE_MODAL_TITLE')}
      isOpen={isOpen}
      onRequestClose={onRequestClose}
    >
      <BottomSheetModalWrapper>
        <Paragraph2 color={gray60} textAlign="center" style={{ marginBottom: 16 }}>
          {t('ROUTINE_FORM_SCREEN_MODIFY_RANGE_MODAL_TITLE')}
        </Paragraph2>
        {ranges.map(range => (
          <BottomSheetModalItem
            key={range}
            onPress={() => {
              // Closes first, because choosing starts an asynchronous save that can end in a
              // refusal or in leaving the screen. Either way the sheet is already gone.
              onRequestClose()
              onChoose(range)
            }}
          >
            <RichText text={t(labels[range], { date })} />
          </BottomSheetModalItem>
        ))}
      </BottomSheetModalWrapper>
    </BottomSheet>
  )
}
