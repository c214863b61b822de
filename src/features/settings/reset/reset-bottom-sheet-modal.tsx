import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { t } from '#/localization/translation'
import { BottomSheet } from '#/ui/bottom-sheet'
import { ActionButton, ButtonBar } from '#/ui/buttons'
import { gray10, gray20, gray70, gray90, routineGreen50 } from '#/ui/colors'
import { RoundCheckFillIcon, RoundCheckIcon } from '#/ui/icons'
import { ConfirmModalPelkoType, confirm } from '#/ui/modals'
import { Touchable, type TouchableProps } from '#/ui/touchable'
import { Headline4, Paragraph1, Paragraph2 } from '#/ui/typography'
import { type RecordsResetTarget, toggleTarget, useReset } from './use-reset'

const choices = [
  ['routines', 'RESET_BOTTOM_SHEET_MODAL_ROUTINE_BUTTON_LABEL'],
  ['retrospects', 'RESET_BOTTOM_SHEET_MODAL_RETROSPECTS_BUTTON_LABEL'],
] as const

function nameTargets(targets: RecordsResetTarget[]): string {
  if (targets.length > 1) return t('RESET_BOTTOM_SHEET_MODAL_ROUTINE_AND_RETROSPECTS')
  return t(targets.includes('routines') ? 'COMMON_ROUTINE' : 'COMMON_RETROSPECTS')
}

const Check = ({
  checked,
  children,
  ...rest
}: TouchableProps & { checked: boolean; children: ReactNode }) => (
  <Touchable role="checkbox" aria-checked={checked} {...rest}>
    {children}
    {checked ? (
      <RoundCheckFillIcon width={24} height={24} fillColor={routineGreen50} />
    ) : (
      <RoundCheckIcon width={24} height={24} fillColor={gray20} />
    )}
  </Touchable>
)

/** Mounted anew each time the sheet opens, so nothing is chosen then. */
function Choices({ onSubmit }: { onSubmit(targets: RecordsResetTarget[]): void }) {
  const [targets, setTargets] = useState<RecordsResetTarget[]>([])
  const isFull = targets.length === choices.length
  const isEmpty = targets.length === 0
  return (
    <>
      <View style={styles.header}>
        <Headline4 role="heading" style={styles.text}>
          {t('RESET_BOTTOM_SHEET_MODAL_TITLE')}
        </Headline4>
        <Check
          checked={isFull}
          onPress={() => setTargets(isFull ? [] : choices.map(([target]) => target))}
          style={styles.all}
        >
          <Paragraph2 color={gray70}>{t('RESET_BOTTOM_SHEET_MODAL_ALL_BUTTON_LABEL')}</Paragraph2>
        </Check>
      </View>
      {choices.map(([target, label]) => (
        <Check
          key={target}
          checked={targets.includes(target)}
          onPress={() => setTargets(toggleTarget(targets, target))}
          style={styles.row}
        >
          <Paragraph1 color={gray90} style={styles.text}>
            {t(label)}
          </Paragraph1>
        </Check>
      ))}
      <ButtonBar>
        <ActionButton
          label={t(`RESET_BOTTOM_SHEET_MODAL_SUBMIT_BUTTON_LABEL${isEmpty ? 1 : 2}`)}
          disabled={isEmpty}
          onPress={() => onSubmit(targets)}
        />
      </ButtonBar>
    </>
  )
}

export function ResetBottomSheetModal(sheet: { isOpen: boolean; onRequestClose(): void }) {
  const { reset } = useReset()

  function warn(targets: RecordsResetTarget[]): void {
    sheet.onRequestClose()
    confirm({
      key: 'ResetWarningModal',
      pelkoType: ConfirmModalPelkoType.warning,
      // The question must not name routines when they stay.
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

const line = { flexDirection: 'row', alignItems: 'center', gap: 8 } as const

const styles = StyleSheet.create({
  header: { ...line, paddingVertical: 8, paddingHorizontal: 20 },
  all: { ...line, paddingVertical: 12 },
  row: { ...line, minHeight: 60, marginHorizontal: 20, borderTopWidth: 1, borderColor: gray10 },
  text: { flex: 1 },
})
