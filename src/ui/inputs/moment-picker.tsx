import { useEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { formatDateId } from '#/domain/dates'
import { gray5, gray80, isLightTheme, routineGreen60 } from '#/ui/colors'
import { Paragraph1 } from '#/ui/typography'
import type { MomentPickerProps } from './moment-picker-types'

/** How the browser's own fields write a value. */
const forms = {
  date: { write: formatDateId, read: (text: string) => new Date(`${text}T00:00`) },
  time: {
    write: (time: Date) => time.toTimeString().slice(0, 5),
    read: (text: string) => new Date(`${formatDateId(new Date())}T${text}`),
  },
}

/**
 * The browser's picker below a text of ours: the browser would write the date in its own language
 * and not in the one chosen in the app.
 */
export function MomentPicker({ mode, value, text, minimum, onPick, ...rest }: MomentPickerProps) {
  const field = useRef<HTMLInputElement>(null)
  const [isFocused, setIsFocused] = useState(false)
  const { write, read } = forms[mode]
  const written = write(value)
  useEffect(() => {
    if (field.current) field.current.value = written
  }, [written])

  return (
    <View style={[styles.box, isFocused && styles.focused]}>
      <Paragraph1 color={gray80}>{text}</Paragraph1>
      <input
        ref={field}
        type={mode}
        aria-label={rest['aria-label']}
        defaultValue={written}
        min={minimum && write(minimum)}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        onClick={({ currentTarget }) => currentTarget.showPicker?.()}
        onChange={({ currentTarget }) => {
          if (currentTarget.value && currentTarget.validity.valid) onPick(read(currentTarget.value))
        }}
        style={fieldStyle}
      />
    </View>
  )
}

const fieldStyle = {
  position: 'absolute',
  inset: 0,
  width: '100%',
  opacity: 0,
  cursor: 'pointer',
  colorScheme: isLightTheme ? 'light' : 'dark',
} as const

const styles = StyleSheet.create({
  box: {
    paddingVertical: 6,
    paddingHorizontal: 11,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: gray5,
    backgroundColor: gray5,
  },
  focused: { borderColor: routineGreen60 },
})
