import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import type { DailyRetrospectItem } from '#/domain/diary/daily-retrospect'
import { t } from '#/localization/translation'
import {
  gray5,
  gray10,
  gray70,
  gray80,
  highlightColor13,
  isLightTheme,
  oliveGreen5,
  oliveGreen100,
  white,
} from '#/ui/colors'
import { Touchable } from '#/ui/touchable'
import { Headline5, Paragraph2, Paragraph3, Text } from '#/ui/typography'
import { TextInput } from './text-input'

interface DailyRetrospectFieldProps {
  retrospectItem: Pick<DailyRetrospectItem, 'label' | 'contents' | 'secret' | 'enabled'>
  readOnly?: boolean
  disabled?: boolean
  isWriteMode?: boolean
  isFirstItem?: boolean
  minHeight?: number
  onFocus?(): void
  onSubmit?(item: Pick<DailyRetrospectItem, 'label' | 'contents' | 'secret' | 'enabled'>): void
  handleClickSecretButton?(): void
  handleTextChange?(text: string): void
}

const LockPanel = () => (
  <View style={styles.lockPanel}>
    <Text style={styles.lock}>🔒</Text>
    <Paragraph2 fontWeight="bold" color={oliveGreen100}>
      {t('DAILY_RETROSPECT_FIELD_MESSAGE')}
    </Paragraph2>
  </View>
)

export function DailyRetrospectField({
  retrospectItem: { label, contents, secret, enabled },
  readOnly = false,
  disabled = false,
  isWriteMode = false,
  isFirstItem = false,
  minHeight = 159.62,
  onFocus,
  onSubmit,
  handleClickSecretButton,
  handleTextChange,
}: DailyRetrospectFieldProps) {
  const [answer, setAnswer] = useState(contents)
  const isEditable = !readOnly && !disabled
  if (secret && readOnly) return <LockPanel />

  return (
    <View style={[styles.box, isWriteMode && styles.written, isFirstItem && { borderTopWidth: 1 }]}>
      <View style={styles.header}>
        <Headline5 color={disabled ? disabledColor : gray70} style={styles.label}>
          {label}
        </Headline5>
        {isEditable && (
          <Touchable
            aria-pressed={secret}
            onPress={handleClickSecretButton}
            style={[styles.secretButton, secret && styles.secret]}
          >
            <Paragraph3 color={secret ? oliveGreen100 : gray70}>
              {t('DAILY_RETROSPECT_FIELD_BUTTON_LABEL')}
            </Paragraph3>
          </Touchable>
        )}
      </View>
      <TextInput
        aria-label={label}
        fill
        multiline
        disabled={!isEditable}
        fontSize={15}
        value={answer}
        inputMarginTopBottom={0}
        onFocus={onFocus}
        onBlur={() => {
          if (isEditable) onSubmit?.({ enabled, label, secret, contents: answer })
        }}
        onChangeText={text => {
          setAnswer(text)
          handleTextChange?.(text)
        }}
        style={[styles.answer, { minHeight }]}
      />
    </View>
  )
}

const disabledColor = 'rgb(193, 203, 194)'

const styles = StyleSheet.create({
  lockPanel: {
    width: '100%',
    maxWidth: 1000,
    alignItems: 'center',
    gap: 10,
    padding: 20,
    borderRadius: 5,
    backgroundColor: isLightTheme ? 'rgb(239, 248, 232)' : oliveGreen5,
  },
  lock: { fontSize: 20 },
  box: {
    width: '100%',
    maxWidth: 1000,
    borderWidth: 1,
    borderTopWidth: 0,
    borderRadius: 5,
    borderColor: gray5,
    backgroundColor: white,
  },
  written: { backgroundColor: highlightColor13 },
  header: {
    minHeight: 41,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 17,
  },
  label: { flexShrink: 1, minWidth: 0 },
  secretButton: {
    paddingVertical: 2,
    paddingHorizontal: 8,
    borderRadius: 5,
    backgroundColor: isLightTheme ? 'rgb(238, 238, 238)' : gray10,
  },
  secret: { backgroundColor: isLightTheme ? 'rgb(233, 246, 223)' : oliveGreen5 },
  answer: {
    padding: 17,
    paddingTop: 0,
    borderWidth: 0,
    lineHeight: 23,
    color: gray80,
    backgroundColor: 'transparent',
  },
})
