/*
 * Shows one diary question with its answer as an input, as plain text or as a lock. The text
 * belongs to the caller: each change sends up a copy of the item, and the input shows it only once
 * it comes back through the item or the value. Leaving the input notifies the caller, except when
 * the focus goes to the secret button, whose own press handler follows. Only the focus highlight
 * is local state.
 */
import { useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import type { DailyRetrospectItem } from '#/domain/diary/daily-retrospect'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import {
  gray5,
  gray10,
  gray50,
  gray70,
  gray90,
  lightGreen20,
  oliveGreen5,
  oliveGreen100,
} from '#/ui/colors'
import { ArrowThickIcon } from '#/ui/icons'
import { PlainTextInput } from '#/ui/inputs/plain-text-input'
import { CustomText } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { Headline4, Headline5, Paragraph3 } from '#/ui/typography'
import { getShownLabel } from './labels'

interface DailyRetrospectFieldProps {
  retrospectItem: DailyRetrospectItem
  /** Defaults to the item's contents. */
  value?: string
  /**
   * Stands in for an empty answer both in the input and in read-only text.
   */
  placeholder: string
  /** Also hides the answer if the item is secret. */
  readOnly?: boolean
  /** Hides the secret button. */
  disabled?: boolean
  /** In another person's diary, the question is not a link. */
  isOtherPeerRetrospect?: boolean
  /**
   * Receives the item as it was before the press. The field does not flip the secret flag itself.
   */
  onPressSecret?(item: DailyRetrospectItem): void
  onBlur?(): void
  /**
   * Receives a copy in which only the contents differ, so the original item is not mutated.
   */
  onChangeRetrospectItemContent?(item: DailyRetrospectItem): void
}

/**
 * The original label identifies the question, while the title is its translated form. Passing the
 * translation as the label would miss answers that are stored under the original.
 */
function openAnswers(label: string): void {
  navigateTo(RouteName.DailyRetrospectList, { label, title: getShownLabel(label) })
  trackEvent({ eventName: EventNames.view_daily_retrospect_list })
}

export function DailyRetrospectField({
  retrospectItem: item,
  value = item.contents,
  placeholder,
  readOnly = false,
  disabled = false,
  isOtherPeerRetrospect = false,
  onPressSecret,
  onBlur,
  onChangeRetrospectItemContent,
}: DailyRetrospectFieldProps) {
  // Both hooks stand before the early return, because React needs the same hooks in the same order
  // on each render, also when an item becomes locked.
  const [isFocused, setIsFocused] = useState(false)
  const secretButton = useRef<View>(null)
  // Secrecy alone does not lock the field. While it is editable, the text stays visible and the
  // secret button shows as pressed.
  if (item.secret && readOnly)
    return (
      <View style={styles.lock}>
        <Headline5 color={oliveGreen100} textAlign="center">
          {t('DAILY_RETROSPECT_FIELD_PRIVATE_FIELD_LABEL')}
        </Headline5>
      </View>
    )

  const label = getShownLabel(item.label)
  const question = (
    <Headline4 color={gray70} style={styles.question}>
      {label}
    </Headline4>
  )
  // The button's spoken name adds the question to this text, since several fields on one page
  // would otherwise have buttons with the same name.
  const secretLabel = t('DAILY_RETROSPECT_FIELD_PRIVATE_BUTTON_LABEL')
  // In edit mode, the unseen copy sets the height and the input lies over it. Both need the same
  // font size, padding and line height, or their lines would break at different places. The
  // zero-width space keeps the last line measurable: an empty text still takes one line, and "a"
  // followed by a line break takes two.
  return (
    <View style={styles.field}>
      <View style={styles.header}>
        {isOtherPeerRetrospect ? (
          question
        ) : (
          <Touchable hitSlop={8} onPress={() => openAnswers(item.label)} style={styles.link}>
            {question}
            <ArrowThickIcon width={12} height={12} fillColor={gray70} />
          </Touchable>
        )}
        {!readOnly && !disabled && (
          <Touchable
            ref={secretButton}
            aria-label={`${secretLabel}, ${label}`}
            aria-pressed={item.secret}
            countsOnce
            hitSlop={8}
            onPress={() => onPressSecret?.(item)}
            style={[styles.secretButton, item.secret && styles.secret]}
          >
            <Paragraph3
              color={item.secret ? oliveGreen100 : gray70}
              fontWeight={item.secret ? '700' : '400'}
            >
              {secretLabel}
            </Paragraph3>
          </Touchable>
        )}
      </View>
      <View style={[styles.entry, !readOnly && styles.editable, isFocused && styles.focused]}>
        {/* This invisible copy makes the input grow with its text, which browsers do not do. */}
        <CustomText
          aria-hidden={!readOnly}
          fontSize={14}
          color={value ? gray90 : gray50}
          style={[styles.text, !readOnly && styles.unseen]}
        >
          {readOnly ? value || placeholder : `${value}\u200b`}
        </CustomText>
        {!readOnly && (
          <PlainTextInput
            aria-label={label}
            multiline
            value={value}
            placeholder={placeholder}
            placeholderTextColor={gray50}
            fontSize={14}
            color={gray90}
            onChangeText={contents => onChangeRetrospectItemContent?.({ ...item, contents })}
            onFocus={() => setIsFocused(true)}
            onBlur={({ nativeEvent }) => {
              // The highlight goes in either case, even when the caller is not notified below.
              setIsFocused(false)
              // In browsers, the button takes the focus before it hides the text. Saving here would
              // publish the text for a moment.
              const isHiding =
                'relatedTarget' in nativeEvent && nativeEvent.relatedTarget === secretButton.current
              // An event without a relatedTarget leaves isHiding false, so the blur reaches the
              // caller.
              if (!isHiding) onBlur?.()
            }}
            style={[styles.text, styles.input]}
          />
        )}
      </View>
    </View>
  )
}

/**
 * An editable entry is between 118 and 218 high, after which the text scrolls inside the input.
 * Read-only text has no upper limit and shows in full.
 */
const styles = StyleSheet.create({
  field: { gap: 8 },
  lock: { padding: 24, borderRadius: 12, backgroundColor: oliveGreen5 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 16 },
  link: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  question: { flexShrink: 1, minWidth: 0 },
  secretButton: {
    paddingVertical: 3,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: gray10,
    backgroundColor: gray10,
  },
  secret: { borderColor: lightGreen20, backgroundColor: oliveGreen5 },
  entry: {
    minHeight: 118,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: gray10,
    backgroundColor: gray5,
    overflow: 'hidden',
  },
  editable: { maxHeight: 218 },
  focused: { borderColor: oliveGreen100 },
  text: { paddingVertical: 12, paddingHorizontal: 16, lineHeight: 26 },
  unseen: { opacity: 0 },
  input: {
    ...StyleSheet.absoluteFill,
    textAlignVertical: 'top',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
})
