/*
 * Tries out the bottom sheet, the text field and the two wheels. The state sits in the component
 * around the sheet, so the typed text and the chosen time outlast closing it. The captions print
 * the current values, which shows at once whether a wheel reports its changes.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet } from 'react-native'
import { BottomSheet } from '#/ui/bottom-sheet'
import { TextButton } from '#/ui/buttons'
import { gray5 } from '#/ui/colors'
import { DurationWheel, TextInput, TimeWheel } from '#/ui/inputs'
import { Headline5, Paragraph2 } from '#/ui/typography'
import { Sample, Section } from './section'
import type { Words } from './words'

/**
 * The wheel in the sheet and the one on the page share `time`, so turning either moves both. The
 * caption takes the first five characters of `toTimeString()`, which gives `09:30` at the start.
 * With `closesOnBackdrop` off, a tap beside the sheet does not discard the form.
 */
export function Sheets({ words }: { words: Words }) {
  const [isOpen, setIsOpen] = useState(false)
  const [text, setText] = useState('')
  const [time, setTime] = useState(new Date(2024, 0, 1, 9, 30))
  const [seconds, setSeconds] = useState(90)
  return (
    <Section title="Sheets and wheels">
      <TextButton style={styles.button} onPress={() => setIsOpen(true)}>
        <Headline5>BottomSheet with a form</Headline5>
      </TextButton>
      <BottomSheet
        title={words.question}
        closesOnBackdrop={false}
        isOpen={isOpen}
        onRequestClose={() => setIsOpen(false)}
      >
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.form}>
          <TextInput
            autoFocus
            aria-label={words.question}
            placeholder={words.title}
            value={text}
            onChangeText={setText}
          />
          <TimeWheel value={time} onChange={setTime} />
          <Paragraph2>{words.long.repeat(12)}</Paragraph2>
        </ScrollView>
      </BottomSheet>
      <Sample name={`TimeWheel: ${time.toTimeString().slice(0, 5)}`}>
        <TimeWheel value={time} onChange={setTime} />
      </Sample>
      <Sample name={`DurationWheel: ${seconds}`}>
        <DurationWheel value={seconds} onChange={setSeconds} />
      </Sample>
    </Section>
  )
}

const styles = StyleSheet.create({
  button: { backgroundColor: gray5 },
  form: { gap: 16, padding: 20 },
})
