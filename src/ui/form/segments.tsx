/*
 * Renders the choices as a row of buttons, of which the chosen one is bold and disabled. The
 * parent owns `chosen` and must pass back the value it gets from `onChoose`. The width and offset
 * of the selection are held here because the buttons set them and the container around them reads
 * them.
 */
import { useState } from 'react'
import { type TranslationKey, t } from '#/localization/translation'
import { SegmentButton, SquareSegmentButtonsContainer } from '#/ui/buttons'
import { gray5, gray60, routineGreen60, white } from '#/ui/colors'
import { Paragraph1 } from '#/ui/typography'

interface SegmentsProps<Value extends string> {
  /**
   * `value` is also the React key, so it must be unique.
   */
  choices: readonly { value: Value; label: TranslationKey }[]
  chosen: Value
  onChoose(value: Value): void
}

/** A few choices side by side, all of equal width. */
export function Segments<Value extends string>({
  choices,
  chosen,
  onChoose,
}: SegmentsProps<Value>) {
  // Width and offset are 0 until a button calls the setters.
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
      {choices.map(({ value, label }) => {
        const isChosen = value === chosen
        // Disabling the chosen button keeps `onChoose` from repeating the current value.
        return (
          <SegmentButton
            key={value}
            disabled={isChosen}
            setSelectedButtonWidth={setWidth}
            setSelectedButtonOffset={setOffset}
            onPressSegmentButton={() => onChoose(value)}
            style={{ flex: 1 }}
          >
            <Paragraph1
              textAlign="center"
              fontWeight={isChosen ? 'bold' : 'normal'}
              color={isChosen ? routineGreen60 : gray60}
            >
              {t(label)}
            </Paragraph1>
          </SegmentButton>
        )
      })}
    </SquareSegmentButtonsContainer>
  )
}
