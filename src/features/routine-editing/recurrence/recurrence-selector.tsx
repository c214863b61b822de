/*
 * Draws one button for each entry of a fixed list of frequencies and marks the one that equals the
 * current frequency. The choice itself belongs to the parent: a press only reports the frequency
 * through onSelect, and the mark moves once the parent passes a new current value. The only local
 * state is the width and offset that the container uses to draw its highlight.
 */
import { useState } from 'react'
import { RecurrenceFrequency } from '#/domain/enums'
import { FlexSegmentButton } from '#/features/routine-editing/rows/form-components'
import { t } from '#/localization/translation'
import { SquareSegmentButtonsContainer } from '#/ui/buttons'
import { gray5, gray60, routineGreen60, white } from '#/ui/colors'
import { Paragraph1 } from '#/ui/typography'

/** A yearly routine keeps its frequency, but none becomes yearly. */
const segments = [
  {
    frequency: RecurrenceFrequency.Daily,
    label: 'RECURRENCE_SELECTOR_RECURRENCE_FREQUENCY_DAILY_BUTTON_LABEL',
  },
  {
    frequency: RecurrenceFrequency.Weekly,
    label: 'RECURRENCE_SELECTOR_RECURRENCE_FREQUENCY_WEEKLY_BUTTON_LABEL',
  },
  {
    frequency: RecurrenceFrequency.Monthly,
    label: 'RECURRENCE_SELECTOR_RECURRENCE_FREQUENCY_MONTHLY_BUTTON_LABEL',
  },
] as const

/**
 * The parent must feed the selected value back as current, because nothing here remembers a press.
 */
interface BigRecurrenceSelectorProps {
  current: RecurrenceFrequency
  onSelect(frequency: RecurrenceFrequency): void
}

export function BigRecurrenceSelector({ current, onSelect }: BigRecurrenceSelectorProps) {
  // Both measurements start at 0. The segment buttons receive the setters and the container reads
  // the values, so they have to live here, in the common parent.
  const [width, setWidth] = useState(0)
  const [offset, setOffset] = useState(0)
  return (
    <SquareSegmentButtonsContainer
      width={width}
      selectedButtonOffset={offset}
      backgroudColor={gray5}
      borderColor={gray5}
      activeBackgroundColor={white}
    >
      {segments.map(({ frequency, label }) => {
        // The current segment is disabled, so onSelect is not called for the value already in use.
        // With a yearly routine no entry matches, and all three can be pressed.
        const isCurrent = frequency === current
        return (
          <FlexSegmentButton
            key={frequency}
            disabled={isCurrent}
            setSelectedButtonWidth={setWidth}
            setSelectedButtonOffset={setOffset}
            onPressSegmentButton={() => onSelect(frequency)}
          >
            <Paragraph1
              fontWeight={isCurrent ? 'bold' : 'normal'}
              color={isCurrent ? routineGreen60 : gray60}
            >
              {t(label)}
            </Paragraph1>
          </FlexSegmentButton>
        )
      })}
    </SquareSegmentButtonsContainer>
  )
}
