/*
 * Shows the sheet for one habit of a group: a title with an icon, a planned time if the group uses
 * timers, and the schedule if it is known. The values live in useHabitForm, while this component
 * only adds what is open on the screen. The keyboard, the emoji selector and the time wheels take
 * turns at the bottom: opening the selector or the wheels blurs the title, and focusing the title
 * hides the wheels. A successful save calls close.
 */
import { useFocusEffect } from '@react-navigation/native'
import { useRef, useState } from 'react'
import { ScrollView, StyleSheet, type TextInput, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { getStringAssets } from '#/assets/strings'
import { EmojiSelectorBottomSheetModal } from '#/features/routine-editing/emoji/emoji-selector'
import { getDisplayStringTimeFilter } from '#/features/routine-editing/labels'
import { useRecurrenceLink } from '#/features/routine-editing/rows/recurrence-row'
import { TitleRow } from '#/features/routine-editing/rows/title-row'
import { formatTimerDuration } from '#/features/routine-groups/durations'
import { t } from '#/localization/translation'
import { navigateTo, type ScreenProps } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { ContainButton } from '#/ui/buttons'
import { gray20, gray50, gray80, LIGHT_COLORS, routineGreen50, routineGreen60 } from '#/ui/colors'
import { ClockIcon, DayIcon, RefreshIcon } from '#/ui/icons/later'
import { DurationWheel } from '#/ui/inputs'
import { HeaderButton } from '#/ui/screen/header-buttons'
import { SheetPage } from '#/ui/screen/sheet-page'
import { Touchable } from '#/ui/touchable'
import { Headline5, Paragraph2 } from '#/ui/typography'
import { useHabitForm } from './use-habit-form'

/** The time until the emoji selector has closed and no longer blocks the keyboard. */
const SELECTOR_GONE = 300

interface ChipProps {
  Icon: typeof ClockIcon
  label: string
  value: string
  /**
   * Left out by chips that lead somewhere else, so that they are not announced as something that
   * expands.
   */
  isOpen?: boolean
  onPress(): void
}

/**
 * Shows only the value next to the icon, so the label with the name of the setting exists for
 * screen readers alone, for example "Repeat: Every day".
 */
const Chip = ({ Icon, label, value, isOpen, onPress }: ChipProps) => (
  <Touchable
    aria-label={`${label}: ${value}`}
    aria-expanded={isOpen}
    onPress={onPress}
    style={[styles.chip, isOpen && styles.openChip]}
  >
    <Icon width={16} height={16} fillColor={gray80} />
    <Paragraph2 color={gray80}>{value}</Paragraph2>
  </Touchable>
)

/** A sheet over the group form that edits a member's name, time and schedule. */
export default function RoutineGroupHabitFormScreen({
  route: { params },
  navigation,
}: ScreenProps<RouteName.AddNewRoutineBottomModal>) {
  // Saving an edit waits for an answer before it calls this, and by then the sheet may have been
  // left or covered. The check keeps a late call from navigating when the sheet is not in front.
  const close = () => {
    if (navigation.isFocused()) navigation.goBack()
  }
  // Without params.item the form starts a new habit. It calls close only after a save has
  // succeeded, so a failed one leaves the sheet open with its values.
  const form = useHabitForm(params.item, close)
  const recurrence = useRecurrenceLink({ anchor: form.anchor })
  const { bottom } = useSafeAreaInsets()
  const input = useRef<TextInput>(null)
  const [isSelectorOpen, setIsSelectorOpen] = useState(false)
  /** The seconds to restore on cancel. Undefined while the time wheels are hidden. */
  const [secondsBefore, setSecondsBefore] = useState<number>()
  // Compares with undefined and not by truthiness, because 0 seconds is a value that can be
  // restored.
  const hasWheels = secondsBefore !== undefined

  const focusInput = () => input.current?.focus()
  useFocusEffect(focusInput)
  // The wheels write each change straight into the form, so the value from before has to be
  // remembered here for cancel.
  const openWheels = () => {
    input.current?.blur()
    setSecondsBefore(form.seconds)
  }
  // Submit and the chip pass the present seconds, cancel passes the remembered ones. Opened at 600
  // and turned to 900, the form keeps 900 after submit and gets 600 back after cancel. A tap on
  // the title skips this function: its onFocus only hides the wheels, so the turned value stays,
  // as with submit.
  const closeWheels = (seconds: number) => {
    form.setSeconds(seconds)
    setSecondsBefore(undefined)
    focusInput()
  }

  // The bottom inset adds to a fixed 14, so an inset of 34 gives a padding of 48. Taps on the
  // chips must be handled while the keyboard is up, hence keyboardShouldPersistTaps. A save with
  // open wheels takes the value they show at that moment, because nothing waits for submit.
  return (
    <SheetPage
      aria-label={t('ROUTINE_GROUP_HABIT_FORM_SCREEN_ADD_HABIT_PLACEHOLDER')}
      onRequestClose={close}
    >
      <View style={[styles.sheet, { paddingBottom: bottom + 14 }]}>
        <TitleRow
          title={form.title}
          setTitle={form.setTitle}
          placeholder={t('ROUTINE_GROUP_HABIT_FORM_SCREEN_ADD_HABIT_PLACEHOLDER')}
          icon={form.icon}
          openEmojiSelector={() => {
            // Puts the keyboard away before the selector opens. It comes back through
            // onRequestClose below.
            input.current?.blur()
            setIsSelectorOpen(true)
          }}
          autoFocus
          titleInputRef={input}
          onFocus={() => setSecondsBefore(undefined)}
          onSubmitEditing={form.save}
        />
        <View style={styles.choices}>
          <ScrollView
            horizontal
            showsHorizontalScrollIndicator={false}
            keyboardShouldPersistTaps="always"
            contentContainerStyle={styles.chips}
          >
            {params.isTimerEnabled && (
              <Chip
                Icon={ClockIcon}
                label={t('ROUTINE_GROUP_FORM_SCREEN_HABIT_SETTING_LABEL')}
                value={formatTimerDuration(form.seconds)}
                isOpen={hasWheels}
                onPress={() => (hasWheels ? closeWheels(form.seconds) : openWheels())}
              />
            )}
            {form.knowsSchedule && (
              <>
                <Chip
                  Icon={RefreshIcon}
                  label={t('CHALLENGE_RECURRING_DAY_TITLE')}
                  value={recurrence.summary}
                  onPress={recurrence.openEditor}
                />
                <Chip
                  Icon={DayIcon}
                  label={getStringAssets().ROUTINE_FORM.LABEL.TIME_FILTER}
                  value={getDisplayStringTimeFilter(form.timeFilter).join(', ')}
                  onPress={() => navigateTo(RouteName.ChangeTimeFilter)}
                />
              </>
            )}
          </ScrollView>
          <ContainButton
            padding="10px 16px"
            background={routineGreen50}
            disabled={!form.canSave}
            onPress={form.save}
            style={styles.save}
          >
            <Headline5 color={form.canSave ? LIGHT_COLORS.oliveGreen100 : gray50}>
              {t('QUICK_TODO_FORM_SAVE_BUTTON_TITLE')}
            </Headline5>
          </ContainButton>
        </View>
        {hasWheels && (
          <View>
            <DurationWheel value={form.seconds} onChange={form.setSeconds} />
            <View style={styles.answers}>
              <HeaderButton
                label={t('ROUTINE_GROUP_FORM_TIMER_SETTING_MODAL_CANCEL_CTA_LABEL')}
                onPress={() => closeWheels(secondsBefore)}
              />
              <HeaderButton
                label={t('ROUTINE_GROUP_FORM_TIMER_SETTING_MODAL_SUBMIT_CTA_LABEL')}
                onPress={() => closeWheels(form.seconds)}
              />
            </View>
          </View>
        )}
      </View>
      <EmojiSelectorBottomSheetModal
        isOpen={isSelectorOpen}
        onRequestClose={() => {
          setIsSelectorOpen(false)
          // Nothing clears this timer. If the sheet goes away within the 300 ms, the ref is null
          // and focusInput does nothing.
          setTimeout(focusInput, SELECTOR_GONE)
        }}
        onEmojiSelected={form.chooseIcon}
      />
    </SheetPage>
  )
}

/**
 * An open chip changes only the color of its border, so it keeps its size and its neighbors do not
 * move.
 */
const styles = StyleSheet.create({
  sheet: { gap: 12, paddingTop: 16, paddingHorizontal: 16 },
  choices: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  chips: { gap: 6 },
  chip: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 20,
    borderColor: gray20,
  },
  openChip: { borderColor: routineGreen60 },
  save: { borderRadius: 8 },
  answers: { flexDirection: 'row', justifyContent: 'space-between' },
})
