/*
 * Edits a weekly recurrence in one of two modes, and recurrenceTimes alone decides which: null
 * means chosen weekdays, a number means that many times a week. The values live in the recurrence
 * object from the parent, and the controls write to it through its handlers. The routine's records
 * from the store restrict what can be changed: finished days cannot be deselected, and skips make
 * the move from counting to weekdays ask first.
 */
import { useAtomValue } from 'jotai'
import { StyleSheet, View } from 'react-native'
import { commonImages } from '#/assets/images'
import { RoutineRecordStatus } from '#/domain/enums'
import { DayOfTheWeek } from '#/domain/language'
import { parseRecurrenceDay, type RecurrenceDay } from '#/domain/routines/recurrence-day'
import { isChallengeRoutine } from '#/domain/routines/routine-variant'
import { capitalize } from '#/domain/texts'
import { languageAtom } from '#/localization/atoms'
import {
  formatRecurrenceDayToLongString,
  formatRecurrenceDayToShortString,
} from '#/localization/date-formats'
import { type TranslationKey, t } from '#/localization/translation'
import { useAppSelector } from '#/store/hooks'
import { defaultRecurrenceDays } from '#/store/slices/routine-form'
import { gray5, gray20, gray60, gray80, LIGHT_COLORS, routineGreen60, white } from '#/ui/colors'
import { refuse } from '#/ui/form/refuse'
import { Image } from '#/ui/image'
import { ConfirmModalPelkoType, confirm } from '#/ui/modals'
import { Touchable } from '#/ui/touchable'
import { Headline5, Headline7, Paragraph1, Paragraph2 } from '#/ui/typography'
import type { EditorProps } from './editor-props'
import { IntervalSelector } from './interval-selector'
import { explainSkips } from './recurrence-help'
import { SectionTitle } from './section-title'

/** The routine's records in Home's week. */
function useRecordsOfWeek(routineId?: string) {
  // The selector returns the stored list itself or undefined. The empty default is applied later,
  // because a new array made in the selector would look like a change on each run. A routine
  // without an id has no records, so nothing is restricted.
  const records = useAppSelector(({ routineRecord }) =>
    routineId ? routineRecord.routineRecords[routineId] : undefined,
  )
  const withStatus = (...wanted: RoutineRecordStatus[]) =>
    (records ?? []).filter(({ status }) => wanted.includes(status))
  // Resting counts as done here, just like success. Dates are reduced to weekday codes so that
  // they can be compared with the chosen days.
  return {
    hasSkips: withStatus(RoutineRecordStatus.skip).length > 0,
    doneDays: withStatus(RoutineRecordStatus.success, RoutineRecordStatus.rest).map(({ date }) =>
      parseRecurrenceDay(date.getDay()),
    ),
  }
}

/**
 * Shows the seven days as checkboxes. The order on screen and the order in the form are separate:
 * the first follows the week start in params, the second is the order of defaultRecurrenceDays.
 */
function WeekdaySelector({ recurrence, params }: EditorProps) {
  const { recurrenceDays, handleUpdateRecurrenceDays } = recurrence
  const language = useAtomValue(languageAtom)
  const { doneDays } = useRecordsOfWeek(params.routineId)
  // Relies on Sunday being first in the default list. For weeks that start on Monday it moves to
  // the end.
  const [sunday, ...others] = defaultRecurrenceDays
  const week =
    params.weekStartsOn === DayOfTheWeek.Monday ? [...others, sunday!] : defaultRecurrenceDays
  const nameOf = (day: RecurrenceDay) => capitalize(formatRecurrenceDayToShortString(day, language))
  // Names such as "Niedz." do not fit the circles on a small screen.
  const isLong = week.some(day => nameOf(day).length > 5)
  // One long name makes all seven smaller, so that the row keeps a single text size. "Niedz." has
  // 6 characters and passes the limit of 5; its dot is then removed when it is drawn.
  const Name = isLong ? Headline7 : Headline5

  // Both refusals concern removal only, so a day can be added even if it has a finished record.
  // The list is rebuilt from the default order instead of appended to: with Sunday and Monday
  // chosen, pressing Wednesday stores SU, MO, WE.
  const toggle = (day: RecurrenceDay) => {
    const isChosen = recurrenceDays.includes(day)
    // Keeps at least one weekday chosen. This comes before the check for finished days, so a
    // single chosen day that is also done gets this message.
    if (isChosen && recurrenceDays.length === 1)
      refuse('CHANGE_ROUTINE_RECURRENCE_SCREEN_TOAST_MESSAGE_ROUTINES_BY_DAY')
    else if (isChosen && doneDays.some(done => done === day))
      refuse('CHANGE_ROUTINE_RECURRENCE_SCREEN_TOAST_MESSAGE_ALREADY_COMPLETED')
    else
      handleUpdateRecurrenceDays(
        defaultRecurrenceDays.filter(other =>
          other === day ? !isChosen : recurrenceDays.includes(other),
        ),
      )
  }

  return (
    <View style={styles.section}>
      <SectionTitle>{t('WEEKLY_RECURRENCE_DAY_SELECT_VIEW_TITLE')}</SectionTitle>
      <View style={styles.week}>
        {week.map(day => {
          const isChosen = recurrenceDays.includes(day)
          return (
            <Touchable
              key={day}
              role="checkbox"
              aria-label={formatRecurrenceDayToLongString(day, language)}
              aria-checked={isChosen}
              onPress={() => toggle(day)}
              style={[styles.day, { backgroundColor: isChosen ? routineGreen60 : gray5 }]}
            >
              <Name
                numberOfLines={1}
                // Larger names would not fit the circles.
                maxFontSizeMultiplier={1.1}
                color={isChosen ? LIGHT_COLORS.white : gray60}
              >
                {isLong ? nameOf(day).replace('.', '') : nameOf(day)}
              </Name>
            </Touchable>
          )
        })}
      </View>
    </View>
  )
}

/**
 * Picks the number of times, up to 7 for a week of seven days. It is rendered only when
 * recurrenceTimes is a number, so the fallback of 1 mainly satisfies the type.
 */
const TimesSelector = ({ recurrence }: EditorProps) => (
  <View style={styles.section}>
    <View style={styles.headline}>
      <SectionTitle style={styles.words}>
        {t('CHANGE_ROUTINE_RECURRENCE_SCREEN_RECURRENCE_TIME_SELECT_VIEW_HEADLINE')}
      </SectionTitle>
      <Touchable aria-label={t('COMMON_INFORMATION')} hitSlop={14} onPress={explainSkips}>
        <Image source={commonImages.questionIcon} style={styles.question} />
      </Touchable>
    </View>
    <Paragraph2 color={gray60}>
      {t('CHANGE_ROUTINE_RECURRENCE_SCREEN_RECURRENCE_TIME_SELECT_VIEW_PARAGRAPH')}
    </Paragraph2>
    <IntervalSelector
      sentence="CHANGE_ROUTINE_RECURRENCE_SCREEN_RECURRENCE_TIME_SELECTOR"
      largest={7}
      interval={recurrence.recurrenceTimes ?? 1}
      setInterval={recurrence.handleUpdateRecurrenceTimes}
    />
  </View>
)

/**
 * Keeps no state: the parent says which button is current. The border is present in both looks and
 * only changes colour, so selecting a button does not shift the layout.
 */
const TypeButton = (props: { label: TranslationKey; isCurrent: boolean; onPress(): void }) => (
  <Touchable
    role="radio"
    aria-checked={props.isCurrent}
    onPress={props.onPress}
    style={[
      styles.type,
      props.isCurrent
        ? { backgroundColor: routineGreen60, borderColor: routineGreen60 }
        : { backgroundColor: white, borderColor: gray20 },
    ]}
  >
    <Paragraph1
      textAlign="center"
      fontWeight={props.isCurrent ? 'bold' : 'normal'}
      color={props.isCurrent ? LIGHT_COLORS.white : gray80}
    >
      {t(props.label)}
    </Paragraph1>
  </Touchable>
)

/** Either chosen weekdays, or a number of times a week. */
export function WeeklyRecurrenceView({ recurrence, params }: EditorProps) {
  const { recurrenceTimes } = recurrence
  const { hasSkips } = useRecordsOfWeek(params.routineId)
  // Compared with null instead of tested for truth, as the mode depends on whether a number is
  // present and not on its size.
  const isByTimes = recurrenceTimes !== null

  // Pressing this while already counting keeps the number, for instance 3 stays 3; coming from
  // weekdays it starts at 1. The earlier choice of days is replaced by the whole week.
  const countTimes = () => {
    recurrence.handleUpdateRecurrenceTimes(recurrenceTimes ?? 1)
    recurrence.handleUpdateRecurrenceDays(defaultRecurrenceDays)
    // The counting mode has no control for the interval, so it is put back to every week.
    recurrence.handleUpdateRecurrenceInterval(1)
  }
  // Leaves the days as they are. After countTimes that is the whole week, so the person begins
  // with every day chosen and removes some.
  const chooseDays = () => {
    recurrence.handleUpdateRecurrenceTimes(null)
    recurrence.handleUpdateRecurrenceInterval(1)
  }
  const requestDays = () => {
    // Asks only when counting is really being left and this week has a skip. In the other cases
    // the switch happens at once.
    if (!isByTimes || !hasSkips) return chooseDays()
    const text = 'CHANGE_ROUTINE_RECURRENCE_SCREEN_TOGGLE_RECURRENCE_TYPE_MODAL'
    confirm({
      key: 'ChangeRoutineRecurrenceScreenToggleRecurrenceTypeModal',
      pelkoType: ConfirmModalPelkoType.warning,
      title: t(`${text}_HEADLINE`),
      body: t(`${text}_PARAGRAPH`),
      negativeButtonLabel: t(`${text}_NEGATIVE_BUTTON_LABEL`),
      positiveButtonLabel: t(`${text}_POSITIVE_BUTTON_LABEL`),
      isPositiveButtonLabelColorRed: true,
      onConfirm: chooseDays,
    })
  }

  // Challenge routines get no buttons to change the mode, but still see the editor for the mode
  // they have.
  return (
    <View style={styles.view}>
      {!isChallengeRoutine(params.routineVariant) && (
        <View role="radiogroup" style={styles.types}>
          <TypeButton
            label="CHANGE_ROUTINE_RECURRENCE_SCREEN_RECURRENCE_TYPE_BUTTON_LABEL_ROUTINES_BY_DAY"
            isCurrent={!isByTimes}
            onPress={requestDays}
          />
          <TypeButton
            label="CHANGE_ROUTINE_RECURRENCE_SCREEN_RECURRENCE_TYPE_BUTTON_LABEL_N_TIME_ROUTINES"
            isCurrent={isByTimes}
            onPress={countTimes}
          />
        </View>
      )}
      {isByTimes ? (
        <TimesSelector recurrence={recurrence} params={params} />
      ) : (
        <WeekdaySelector recurrence={recurrence} params={params} />
      )}
    </View>
  )
}

/**
 * A day is at most 44 wide and square, so a radius of 22 makes it a circle; smaller ones stay
 * round too.
 */
const styles = StyleSheet.create({
  view: { gap: 20 },
  types: { flexDirection: 'row', gap: 8 },
  type: {
    flex: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 8,
    borderWidth: 1,
    borderRadius: 8,
  },
  section: { gap: 8 },
  week: { flexDirection: 'row', justifyContent: 'space-between', gap: 4 },
  day: {
    flex: 1,
    maxWidth: 44,
    aspectRatio: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
  },
  headline: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  words: { flexShrink: 1 },
  question: { width: 16, height: 16 },
})
