/*
 * Sets the number of days between recurrences, from 1 to 999, with a wheel inside a translated
 * sentence, and passes each choice straight to the shared recurrence handler.
 */
import { View } from 'react-native'
import { t } from '#/localization/translation'
import type { EditorProps } from './editor-props'
import { IntervalSelector } from './interval-selector'
import { SectionTitle } from './section-title'

export const DailyRecurrenceView = ({ recurrence }: EditorProps) => (
  <View style={{ gap: 24 }}>
    <SectionTitle>{t('DAILY_RECURRENCE_DAY_SELECT_VIEW_TITLE')}</SectionTitle>
    <IntervalSelector
      sentence="DAILY_RECURRENCE_VIEW_PICKER"
      largest={999}
      interval={recurrence.recurrenceInterval}
      setInterval={recurrence.handleUpdateRecurrenceInterval}
    />
  </View>
)
