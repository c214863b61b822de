/*
 * Form rows for the occasion, the times of day and secrecy. The first two only show what the
 * store's routineForm holds and open the screen that edits it, so they take no setter. Secrecy is
 * changed in place: its value and setter come from the parent, and each press is confirmed with a
 * message. Its info button opens a dialog with a sample cell.
 */
import { StyleSheet, View } from 'react-native'
import { getStringAssets } from '#/assets/strings'
import { HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { getDisplayStringTimeFilter } from '#/features/routine-editing/labels'
import { t } from '#/localization/translation'
import { notify, showDialog } from '#/services/modality'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { TextCell } from '#/ui/cells'
import { gray80, opacityGray20 } from '#/ui/colors'
import { FormRow, LinkRow, RowLabel } from '#/ui/form/form-components'
import { Switch, Tooltip } from '#/ui/inputs'
import { DialogCloseButton, SimpleModal } from '#/ui/modals'
import { Paragraph2 } from '#/ui/typography'

/** The occasion is in the store, because another screen edits it. */
export const OccasionRow = ({ title, placeholder }: { title: string; placeholder: string }) => (
  <LinkRow
    label={title}
    value={useAppSelector(({ routineForm }) => routineForm.occasion)}
    placeholder={placeholder}
    onPress={() => navigateTo(RouteName.ChangeOccasion)}
  />
)

/**
 * Subscribes to the store, so the row shows the new times as soon as the other screen has
 * dispatched them. The display texts arrive as a list and are joined into one value.
 */
export const TimeFilterRow = () => (
  <LinkRow
    label={getStringAssets().ROUTINE_FORM.LABEL.TIME_FILTER}
    value={getDisplayStringTimeFilter(
      useAppSelector(({ routineForm }) => routineForm.timeFilter),
    ).join(', ')}
    // With a line limit, browsers could leave a single word on the last line.
    numberOfLines={0}
    onPress={() => navigateTo(RouteName.ChangeTimeFilter)}
  />
)

/**
 * Shows how a secret item looks in the home table, using a disabled cell with the replacement
 * text. Both a close request from the modal and the button call the same close function, which
 * showDialog supplies.
 */
function SecretExplanation({ close }: { close(): void }) {
  return (
    <SimpleModal overlayColor={opacityGray20} onRequestClose={close}>
      <View style={styles.explanation}>
        <TextCell
          isFirstRow
          isLastRow
          isHighlightBorder
          disabled
          width={180}
          fontSize={13}
          numberOfLines={1}
          text={t('HOME_TABLE_WEEK_VIEW_ROW_SHOULD_CENSORED_ROUTINE_TEXT')}
          style={styles.sample}
        />
        <Paragraph2 color={gray80} textAlign="center">
          {t('ROUTINE_FORM_SCREEN_SECRET_TOOLTIP_TITLE')}
        </Paragraph2>
      </View>
      <DialogCloseButton onPress={close} />
    </SimpleModal>
  )
}

/** The messages after a press. The keys of the to-do messages say the opposite of their texts. */
const messages = {
  routine: {
    hidden: 'ROUTINE_FORM_SCREEN_SECRET_ENABLED_TOAST_MESSAGE',
    visible: 'ROUTINE_FORM_SCREEN_SECRET_DISABLED_TOAST_MESSAGE',
  },
  todo: {
    hidden: 'TODO_FORM_SCREEN_SECRET_DISABLED_TOAST_MESSAGE',
    visible: 'TODO_FORM_SCREEN_SECRET_ENABLED_TOAST_MESSAGE',
  },
} as const

interface SecretSwitchRowProps {
  /**
   * Selects the set of messages. Every variant other than Routine gets the to-do texts.
   */
  variant: HomeTableItemVariant
  isSecret: boolean
  setIsSecret(isSecret: boolean): void
}

/**
 * The tooltip's own bubble is turned off with showTooltip, because a press opens the full dialog
 * instead.
 */
export function SecretSwitchRow({ variant, isSecret, setIsSecret }: SecretSwitchRowProps) {
  const label = getStringAssets().ROUTINE_FORM.LABEL.SECRET
  const texts = messages[variant === HomeTableItemVariant.Routine ? 'routine' : 'todo']
  return (
    <FormRow>
      <View style={styles.label}>
        <RowLabel>{label}</RowLabel>
        <Tooltip
          text=""
          size={18}
          showTooltip={false}
          onPress={() =>
            showDialog('RoutineFormScreenTimeFilterTooltip', close => (
              <SecretExplanation close={close} />
            ))
          }
        />
      </View>
      <Switch
        aria-label={label}
        checked={isSecret}
        onChange={() => {
          // isSecret still holds the value from before the press in this handler, so the message
          // is picked by the opposite state: a secret item (true) is being shown again and gets
          // the "visible" text.
          setIsSecret(!isSecret)
          notify({
            text: t(texts[isSecret ? 'visible' : 'hidden']),
            icon: 'PelkoPromiseIcon',
            delay: 2_000,
          })
        }}
      />
    </FormRow>
  )
}

const styles = StyleSheet.create({
  label: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  explanation: { alignItems: 'center', gap: 16 },
  sample: { height: 48 },
})
