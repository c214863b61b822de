import DateTimePicker, { DateTimePickerAndroid } from '@react-native-community/datetimepicker'
import { useAtomValue } from 'jotai'
import { useEffect, useEffectEvent } from 'react'
import { Platform } from 'react-native'
import { languageAtom } from '#/localization/atoms'
import { gray80, isLightTheme } from '#/ui/colors'
import { Touchable } from '#/ui/touchable'
import { Paragraph1 } from '#/ui/typography'
import type { MomentPickerProps } from './moment-picker-types'

/** iOS shows the system's compact field, Android a text that opens the system's dialog. */
export const MomentPicker = Platform.OS === 'ios' ? CompactPicker : DialogPicker

function CompactPicker({ mode, value, minimum, onPick, ...rest }: MomentPickerProps) {
  return (
    <DateTimePicker
      mode={mode}
      display="compact"
      value={value}
      minimumDate={minimum}
      locale={useAtomValue(languageAtom)}
      themeVariant={isLightTheme ? 'light' : 'dark'}
      onValueChange={(_, picked) => onPick(picked)}
      aria-label={rest['aria-label']}
    />
  )
}

function DialogPicker({
  mode,
  value,
  text,
  minimum,
  onPick,
  isInitiallyOpen = false,
  ...rest
}: MomentPickerProps) {
  const open = () =>
    DateTimePickerAndroid.open({
      mode,
      display: mode === 'date' ? 'calendar' : 'clock',
      value,
      minimumDate: minimum,
      onValueChange: (_, picked) => onPick(picked),
    })
  const openAtOnce = useEffectEvent(open)
  useEffect(() => {
    if (isInitiallyOpen) openAtOnce()
  }, [isInitiallyOpen])

  return (
    <Touchable aria-label={`${rest['aria-label']} ${text}`} hitSlop={12} onPress={open}>
      <Paragraph1 color={gray80}>{text}</Paragraph1>
    </Touchable>
  )
}
