/*
 * Draws a sheet with one text field, a row of chips and, when asked for, a calendar or time panel
 * below them. useQuickTodo owns the to-do being typed, the open panel and the saving, so this
 * component keeps no state of its own. The return key and the save button both call save, each
 * with its own type. The title of the last saved to-do comes back as savedTitle and appears in a
 * banner above the sheet, while the field stays ready for the next one.
 */
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { formatDateId } from '#/domain/dates'
import { formatAlarmTime } from '#/domain/routines/alarm-time'
import { t } from '#/localization/translation'
import { mayReceivePush } from '#/platform/push'
import { goBack } from '#/services/navigation'
import { gray5, gray10, gray50, gray60, gray90, lightBlue40, white } from '#/ui/colors'
import { BellIcon, DateIcon, EnlargementArrowIcon } from '#/ui/icons/later'
import { PlainTextInput } from '#/ui/inputs'
import { SheetPage } from '#/ui/screen/sheet-page'
import { FontWeight } from '#/ui/text-presets'
import { ToastBar } from '#/ui/toast'
import { Touchable } from '#/ui/touchable'
import { Headline5, Paragraph2 } from '#/ui/typography'
import { SaveTodoType } from './new-todo'
import { DayPanel, TimePanel } from './quick-panels'
import { useQuickTodo } from './use-quick-todo'

/** A form for typing several to-dos in a row. Return saves each one and keeps the keyboard open. */
export default function TodoQuickFormScreen() {
  // show takes the name of the panel to open, and a call without one closes the panel. isBlank
  // affects only the colours of the save button, which stays pressable, so save is also called for
  // a blank to-do. The remaining members of the hook are reached through actions.
  const { field, todo, set, isBlank, panel, show, savedTitle, save, ...actions } = useQuickTodo()
  // The bottom inset is added to the sheet's own 16 points: an inset of 34 gives a padding of 50.
  const { bottom } = useSafeAreaInsets()
  const { date, isAlarmEnabled } = todo

  // The status container is rendered even when there is no message. Screen readers announce
  // changes inside a status region more reliably if the region was there before its text.
  const banner = (
    <View role="status" style={styles.banner}>
      {savedTitle !== undefined && (
        <ToastBar
          toast={{
            key: 'quickTodoSaved',
            icon: 'PelkoDefaultIcon',
            text: t('QUICK_TODO_FORM_TOAST_MESSAGE', { title: savedTitle }),
          }}
        />
      )}
    </View>
  )

  // blurOnSubmit is off because the field would otherwise lose focus on return, and the keyboard
  // would close between two to-dos. The date chip opens and closes the calendar, whereas the time
  // chip only opens its panel. The bell appears only where mayReceivePush allows it, but the time
  // chip depends on isAlarmEnabled alone. A missing alarm time is formatted as 0.
  return (
    <SheetPage
      aria-label={t('TODO_FORM_SCREEN_TITLE_CREATE')}
      onRequestClose={goBack}
      above={banner}
      style={{ paddingBottom: bottom + 16 }}
    >
      <View style={styles.line}>
        <PlainTextInput
          inputRef={field}
          value={todo.title}
          onChangeText={title => set({ title })}
          onFocus={show}
          onSubmitEditing={() => save(SaveTodoType.KeyboardButton)}
          placeholder={t('QUICK_TODO_FORM_INPUT_PLACE_HOLDER')}
          autoFocus
          blurOnSubmit={false}
          returnKeyType="done"
          customFontWeight={FontWeight.medium}
          style={styles.field}
        />
        <Touchable
          aria-label={t('STRINGS_STRINGS_TODO_FORM_LABEL_DETAIL')}
          onPress={actions.enlarge}
          style={[styles.chip, styles.enlarge]}
        >
          <EnlargementArrowIcon width={18} height={18} fillColor={gray60} />
        </Touchable>
      </View>
      <View style={[styles.line, styles.controls]}>
        <Touchable
          aria-expanded={panel === 'calendar'}
          onPress={() => show(panel === 'calendar' ? undefined : 'calendar')}
          style={styles.chip}
        >
          <DateIcon width={18} height={18} fillColor={gray60} />
          <Paragraph2 color={lightBlue40}>{formatDateId(date)}</Paragraph2>
        </Touchable>
        {mayReceivePush() && (
          <Touchable
            aria-label={t('STRINGS_STRINGS_TODO_FORM_LABEL_ALARM_TIME')}
            aria-pressed={isAlarmEnabled}
            onPress={actions.toggleAlarm}
            style={[styles.chip, isAlarmEnabled && styles.ringing]}
          >
            <BellIcon width={18} height={18} fillColor={isAlarmEnabled ? lightBlue40 : gray60} />
          </Touchable>
        )}
        {isAlarmEnabled && (
          <Touchable
            aria-expanded={panel === 'time'}
            onPress={() => show('time')}
            style={styles.chip}
          >
            <Paragraph2 color={lightBlue40}>
              {formatAlarmTime(todo.alarmTime ?? 0, todo.alarmOffset)}
            </Paragraph2>
          </Touchable>
        )}
        <Touchable
          // Only looks disabled after a save, so that a double press does not close the keyboard.
          onPress={() => save(SaveTodoType.QuickSaveButton)}
          style={[styles.chip, styles.save, { backgroundColor: isBlank ? gray10 : gray90 }]}
        >
          <Headline5 color={isBlank ? gray50 : white}>
            {t('QUICK_TODO_FORM_SAVE_BUTTON_TITLE')}
          </Headline5>
        </Touchable>
      </View>
      {panel && (
        <ScrollView style={styles.panel}>
          {panel === 'calendar' ? (
            <DayPanel
              date={date}
              onPick={day => {
                // Picking a day is a complete answer, so the date is stored and the panel closes
                // at once. The time panel stays open while the wheel turns, because each turn
                // already calls set, and it closes through onDone.
                set({ date: day })
                show()
              }}
            />
          ) : (
            <TimePanel
              alarm={todo}
              onChange={set}
              onSwitchOff={actions.switchAlarmOff}
              onDone={() => show()}
            />
          )}
        </ScrollView>
      )}
    </SheetPage>
  )
}

/**
 * Every chip has a transparent border of width 1. The ringing and enlarge styles only change its
 * colour, so a chip keeps its size and its neighbours do not move when the alarm is switched on.
 * The automatic left margin pushes the save button to the far end of its line, also after the
 * chips have wrapped. The minimum width of 0 lets the text field shrink beside the enlarge button.
 */
const styles = StyleSheet.create({
  banner: { marginHorizontal: 16, marginBottom: 16 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 16 },
  controls: { flexWrap: 'wrap', marginTop: 12 },
  field: {
    flex: 1,
    minWidth: 0,
    height: 48,
    borderBottomWidth: 1,
    borderColor: gray10,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  chip: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 9,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: 'transparent',
    backgroundColor: gray5,
  },
  enlarge: { borderColor: gray10, backgroundColor: white },
  ringing: { borderColor: lightBlue40 },
  save: { marginLeft: 'auto', paddingHorizontal: 12 },
  panel: { marginTop: 12, borderTopWidth: 1, borderColor: gray10 },
})
