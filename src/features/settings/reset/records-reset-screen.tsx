/*
 * Lets the user tick which kinds of records to erase, asks for confirmation and hands the ticked
 * list to the reset from useReset. The ticked targets live in local state, and the destructive
 * button is disabled while that list is empty, so the warning opens with at least one target.
 * Confirming sends the start event before the deletion begins; the deletion, the message and the
 * way home belong to the hook.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import type { ResetTarget } from '#/domain/people/user-profile'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { ActionButton, ButtonBar, CheckBoxButton } from '#/ui/buttons'
import { gray70 } from '#/ui/colors'
import { ConfirmModalPelkoType, confirm } from '#/ui/modals'
import { Page } from '#/ui/screen/page'
import { Headline3, Paragraph2 } from '#/ui/typography'
import { useReset } from './use-reset'

/**
 * Pairs a target with the stem of its translation keys; the list below appends _LABEL and
 * _DESCRIPTION, so a new entry needs both texts. The const assertion keeps the stems as literal
 * types, which lets the composed keys be checked as translation keys.
 */
const choices = [
  ['routines', 'RECORDS_RESET_SCREEN_ROUTINE_BUTTON'],
  ['retrospects', 'RECORDS_RESET_SCREEN_RETROSPECTS_BUTTON'],
  ['todo', 'RECORDS_RESET_SCREEN_TODO_BUTTON'],
] as const

export default function RecordsResetScreen() {
  const { reset, startedAt, countDays } = useReset()
  const [targets, setTargets] = useState<ResetTarget[]>([])

  const toggle = (target: ResetTarget) =>
    setTargets(
      targets.includes(target) ? targets.filter(other => other !== target) : [...targets, target],
    )

  const warn = () =>
    confirm({
      key: 'ResetWarningModal',
      pelkoType: ConfirmModalPelkoType.warning,
      title: t('RECORDS_RESET_SCREEN_WARNING_MODAL_TITLE'),
      body: t('RECORDS_RESET_SCREEN_WARNING_MODAL_CONTENT'),
      positiveButtonLabel: t('RECORDS_RESET_SCREEN_WARNING_MODAL_POSITIVE_BUTTON_LABEL'),
      isPositiveButtonLabelColorRed: true,
      onConfirm() {
        // One string serves both events: it goes into the start event here and, as the label, into
        // the completion event sent by reset, so the two can be matched.
        const resetTaget = targets.join(', ')
        trackEvent({
          eventName: EventNames.start_reset,
          data: { resetTaget, startedAt, diffDays: countDays() },
        })
        // The promise is deliberately not awaited; reset shows its own waiting modal and handles
        // what follows.
        void reset(targets, resetTaget)
      },
    })

  const buttons = (
    <ButtonBar>
      <ActionButton
        kind="plain"
        label={t('RECORDS_RESET_SCREEN_NEGATIVE_BUTTON_LABEL')}
        onPress={() => navigateTo(RouteName.AccountManagement)}
      />
      <ActionButton
        kind="destructive"
        label={t('RECORDS_RESET_SCREEN_POSITIVE_BUTTON_LABEL')}
        disabled={targets.length === 0}
        onPress={warn}
      />
    </ButtonBar>
  )

  return (
    <Page footer={buttons} style={styles.page}>
      <Headline3 role="heading">{t('RECORDS_RESET_SCREEN_TITLE')}</Headline3>
      <Paragraph2 color={gray70}>{t('RECORDS_RESET_SCREEN_DESCRIPTION')}</Paragraph2>
      <View style={styles.choices}>
        {choices.map(([target, stem]) => (
          <CheckBoxButton
            key={target}
            title={t(`${stem}_LABEL`)}
            description={t(`${stem}_DESCRIPTION`)}
            checked={targets.includes(target)}
            onPress={() => toggle(target)}
          />
        ))}
      </View>
    </Page>
  )
}

const styles = StyleSheet.create({
  page: { gap: 8 },
  choices: { gap: 20, marginTop: 24 },
})
