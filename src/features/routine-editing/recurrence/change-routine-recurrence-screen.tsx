/*
 * Lets the user change how often a routine recurs, with one editor for each frequency. The hook's
 * recurrence object is shared by the segments, the editor and the summary, so a change in one
 * shows in the others. Both the header button and the Android back button leave through the same
 * function, which makes a last update before it goes back.
 */
import { useAtomValue } from 'jotai'
import { type ComponentType, useEffect, useEffectEvent, useLayoutEffect } from 'react'
import { StyleSheet } from 'react-native'
import { RecurrenceFrequency } from '#/domain/enums'
import { isChallengeRoutine } from '#/domain/routines/routine-variant'
import { useChangeRoutineRecurrenceInfo } from '#/features/routine-editing/use-change-routine-recurrence-info'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { HeaderGoBackButton } from '#/ui/buttons'
import { gray60 } from '#/ui/colors'
import { Segments } from '#/ui/form/segments'
import { useAndroidBackButtonHandler } from '#/ui/modals'
import { Page } from '#/ui/screen/page'
import { Paragraph1 } from '#/ui/typography'
import { DailyRecurrenceView } from './daily-recurrence-view'
import type { EditorProps } from './editor-props'
import { MonthlyRecurrenceView } from './monthly-recurrence-view'
import { summarizeRecurrence } from './summary'
import { WeeklyRecurrenceView } from './weekly-recurrence-view'
import { YearlyRecurrenceView } from './yearly-recurrence-view'

/**
 * The Record type requires an entry for each frequency, so a new one does not compile until it has
 * an editor.
 */
const editors: Record<RecurrenceFrequency, ComponentType<EditorProps>> = {
  [RecurrenceFrequency.Daily]: DailyRecurrenceView,
  [RecurrenceFrequency.Weekly]: WeeklyRecurrenceView,
  [RecurrenceFrequency.Monthly]: MonthlyRecurrenceView,
  [RecurrenceFrequency.Yearly]: YearlyRecurrenceView,
}

/** Yearly routines stay yearly, but others cannot become yearly. */
const frequencies = [
  {
    value: RecurrenceFrequency.Daily,
    label: 'RECURRENCE_SELECTOR_RECURRENCE_FREQUENCY_DAILY_BUTTON_LABEL',
  },
  {
    value: RecurrenceFrequency.Weekly,
    label: 'RECURRENCE_SELECTOR_RECURRENCE_FREQUENCY_WEEKLY_BUTTON_LABEL',
  },
  {
    value: RecurrenceFrequency.Monthly,
    label: 'RECURRENCE_SELECTOR_RECURRENCE_FREQUENCY_MONTHLY_BUTTON_LABEL',
  },
] as const

/** Each change applies to the form immediately, so this screen has no save button. */
export default function ChangeRoutineRecurrenceScreen({
  route: { params },
  navigation,
}: ScreenProps<RouteName.ChangeRoutineRecurrence>) {
  const language = useAtomValue(languageAtom)
  const recurrence = useChangeRoutineRecurrenceInfo(params)
  const frequency = recurrence.recurrenceFrequency
  const isChallenge = isChallengeRoutine(params.routineVariant)

  // The empty dependency list counts one view per opening, not one per change.
  useEffect(() => trackEvent({ eventName: EventNames.view_change_routine_recurrence }), [])

  /** Setting the interval again makes the recurrence count from the edited day. */
  const leave = () => {
    // This has to come before going back, and it matters even if the user changed nothing.
    recurrence.handleUpdateRecurrenceInterval(recurrence.recurrenceInterval)
    navigation.goBack()
  }
  // The header button is set once but must see the latest recurrence. With a plain closure, a form
  // opened at an interval of 1 and changed to 3 would be set back to 1 on leaving.
  const leaveByHeader = useEffectEvent(leave)
  // A layout effect runs before the screen is painted, so the default header does not flash first.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () => <HeaderGoBackButton onPress={() => leaveByHeader()} />,
      ...(isChallenge && { title: t('CHALLENGE_RECURRING_DAY_TITLE') }),
    })
  }, [navigation, isChallenge])
  // By React Native's convention, true means that the press is handled. Otherwise the default
  // action could go back a second time.
  useAndroidBackButtonHandler(() => {
    leave()
    return true
  })

  // The capital letter is needed: JSX would take a lowercase name for a built-in element.
  const Editor = editors[frequency]
  /** These editors already read as a sentence, so they need no summary. */
  const isSentence = frequency === RecurrenceFrequency.Daily || recurrence.recurrenceTimes !== null
  // A challenge gets no segments, so its frequency cannot be changed here.
  return (
    <Page style={styles.contents}>
      {!isChallenge && (
        <Segments
          choices={frequencies}
          chosen={frequency}
          onChoose={recurrence.handlePressRecurrenceFrequencySegmentButton}
        />
      )}
      <Editor recurrence={recurrence} params={params} />
      {!isSentence && (
        <Paragraph1 aria-live="polite" color={gray60} textAlign="center">
          {summarizeRecurrence(recurrence, language)}
        </Paragraph1>
      )}
    </Page>
  )
}

const styles = StyleSheet.create({
  contents: { gap: 32 },
})
