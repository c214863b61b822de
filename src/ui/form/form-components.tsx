/** The frame, blocks and rows of the forms for routines, to-dos and goals. */
import { type ComponentProps, type ReactNode, type Ref, useState } from 'react'
import { ActivityIndicator, StyleSheet, type TextInput, View, type ViewProps } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import {
  gray10,
  gray40,
  gray50,
  gray80,
  gray90,
  highlightColor13,
  LIGHT_COLORS,
  ownColors,
  routineGreen50,
  routineGreen60,
  white,
} from '#/ui/colors'
import { ArrowRightIcon } from '#/ui/icons'
import { PlainTextInput } from '#/ui/inputs'
import { HorizontalLine } from '#/ui/layout'
import { Page } from '#/ui/screen/page'
import { Body16Medium, FontWeight, Title16Bold } from '#/ui/text-presets'
import { Touchable, type TouchableProps } from '#/ui/touchable'
import { Paragraph1 } from '#/ui/typography'

/**
 * Shared by the title input, the icon button and the rows. The button is a square of this size, so
 * it is as high as a title input beside it.
 */
const ROW_HEIGHT = 64
/**
 * Without the safe area at the bottom, which `SubmitButtonWrapper` adds.
 */
const SUBMIT_BAR_HEIGHT = 72

interface WrapperProps extends Pick<ComponentProps<typeof Page>, 'children' | 'scrollRef'> {
  submit: ReactNode
}

/** A form's page: scrolling content, with the submit bar above the keyboard. */
export const Wrapper = ({ children, submit, scrollRef }: WrapperProps) => (
  <Page footer={submit} scrollRef={scrollRef} color={highlightColor13} style={styles.contents}>
    {children}
  </Page>
)

/**
 * `onBlur` is not offered, since `TitleInput` needs it for its own state.
 */
interface TitleInputProps
  extends Pick<
    ComponentProps<typeof PlainTextInput>,
    'value' | 'onChangeText' | 'placeholder' | 'autoFocus' | 'onFocus' | 'onSubmitEditing'
  > {
  inputRef?: Ref<TextInput>
}

export function TitleInput(props: TitleInputProps) {
  // Needed just for the colour of the border.
  const [isFocused, setIsFocused] = useState(false)
  return (
    <PlainTextInput
      {...props}
      onFocus={() => {
        // This handler replaces the one in `props`, so it has to call the caller's `onFocus`
        // itself.
        setIsFocused(true)
        props.onFocus?.()
      }}
      onBlur={() => setIsFocused(false)}
      // Submitting may fail, for example without a title.
      blurOnSubmit={!props.onSubmitEditing}
      color={gray90}
      fontSize={15}
      customFontWeight={FontWeight.medium}
      placeholderTextColor={gray40}
      returnKeyType="done"
      style={[styles.titleInput, isFocused && styles.titleFocused]}
    />
  )
}

/**
 * `style` comes after the spread, so a style in `props` has no effect.
 */
export const IconButtonWrapper = (props: TouchableProps) => (
  <Touchable {...props} style={styles.iconButton} />
)

/**
 * A block with an optional heading. The `!!` turns an empty label into false, because React Native
 * cannot render a bare string inside a `View`.
 */
export const DetailWrapper = ({ label, children }: { label?: string; children: ReactNode }) => (
  <View style={styles.section}>
    {!!label && (
      <Body16Medium role="heading" color={gray80}>
        {label}
      </Body16Medium>
    )}
    {children}
  </View>
)

/**
 * Draws the frame around a group of rows. `FormRow` and `LinkRow` have no borders of their own, so
 * a visible division needs a `RowLine` between them.
 */
export const TableWrapper = ({ children }: { children: ReactNode }) => (
  <View style={styles.table}>{children}</View>
)

export const RowLine = () => <HorizontalLine color={gray10} borderTopWidth={1} />

/**
 * The caller's `style` comes last and can override the row's.
 */
export const FormRow = ({ style, ...rest }: ViewProps) => (
  <View {...rest} style={[styles.row, style]} />
)

/**
 * Matches characters that are neither letters, digits nor spaces, then white space, then more
 * text. `🏃 Run 5 km` gives `🏃` and `Run 5 km`, but `Run` and `#1 goal` do not match. A leading
 * dash with a space after it counts as an emoji too.
 */
const LEADING_EMOJI = /^([^\p{L}\p{N}\s]+)\s+(.+)$/su

/** A leading emoji has its own column, so that the words of all rows are aligned. */
export function RowLabel({ children: label }: { children: string }) {
  // Without a match `exec` returns null. The defaults then leave `emoji` empty and put the whole
  // label into `words`.
  const [, emoji = '', words = label] = LEADING_EMOJI.exec(label) ?? []
  return (
    <View style={styles.rowLabel}>
      {!!emoji && <Paragraph1 style={styles.emoji}>{emoji}</Paragraph1>}
      <Paragraph1 color={gray90} numberOfLines={2} style={styles.words}>
        {words}
      </Paragraph1>
    </View>
  )
}

interface LinkRowProps {
  label: string
  value: string
  /**
   * Stands in for an empty `value`, in a paler grey, and in the `aria-label` as well.
   */
  placeholder?: string
  numberOfLines?: number
  onPress(): void
}

/** A row whose value is chosen on another screen. */
export const LinkRow = ({
  label,
  value,
  placeholder = '',
  numberOfLines = 2,
  onPress,
}: LinkRowProps) => (
  <Touchable
    aria-label={`${label}: ${value || placeholder}`}
    onPress={onPress}
    style={[styles.row, styles.linkRow]}
  >
    {/* The space separates label and value in the text content, as in the `aria-label`. */}
    <RowLabel>{`${label} `}</RowLabel>
    <View style={styles.link}>
      <Paragraph1
        color={value ? gray80 : gray40}
        numberOfLines={numberOfLines}
        textAlign="right"
        style={styles.value}
      >
        {value || placeholder}
      </Paragraph1>
      <ArrowRightIcon width={16} height={16} fillColor={gray50} />
    </View>
  </Touchable>
)

interface SubmitButtonWrapperProps {
  label: string
  /** Something is missing. The button is grey, but pressing it shows what is missing. */
  isIncomplete: boolean
  /**
   * While true, a spinner replaces the label and the button is disabled, so that a form is not
   * submitted twice.
   */
  isSaving?: boolean
  /** For an incomplete form that cannot say what is missing. */
  disabled?: boolean
  onPress(): void
}

export function SubmitButtonWrapper({
  label,
  isIncomplete,
  isSaving,
  disabled,
  onPress,
}: SubmitButtonWrapperProps) {
  // An inset of 34 gives a minimum height of 106, of which the padding takes 34 and leaves 72 for
  // the label.
  const { bottom } = useSafeAreaInsets()
  // The `aria-label` keeps the button's name while the spinner replaces the text. Text and spinner
  // on the green take their colour from the light palette in both themes, and `ownColors` keeps
  // the background behind the spinner in a contrast theme.
  return (
    <Touchable
      aria-label={label}
      aria-busy={isSaving}
      disabled={isSaving || disabled}
      onPress={onPress}
      style={[
        styles.submit,
        { minHeight: SUBMIT_BAR_HEIGHT + bottom, paddingBottom: bottom },
        { backgroundColor: isIncomplete ? gray10 : routineGreen50 },
        isSaving && ownColors,
      ]}
    >
      {isSaving ? (
        <ActivityIndicator size="small" color={LIGHT_COLORS.oliveGreen100} />
      ) : (
        <Title16Bold color={isIncomplete ? gray50 : LIGHT_COLORS.oliveGreen100}>
          {label}
        </Title16Bold>
      )}
    </Touchable>
  )
}

/**
 * The 16 comes on top of the safe area: an inset of 34 gives a padding of 50.
 */
export const BottomSheetModalWrapper = ({ children }: { children: ReactNode }) => {
  const { bottom } = useSafeAreaInsets()
  return <View style={[styles.sheet, { paddingBottom: bottom + 16 }]}>{children}</View>
}

/**
 * The divider is at the top of an item, so the first one is also set off from what is above it.
 */
export const BottomSheetModalItem = ({
  children,
  onPress,
}: {
  children: ReactNode
  onPress(): void
}) => (
  <Touchable onPress={onPress} style={styles.sheetItem}>
    <Body16Medium color={gray90} textAlign="center">
      {children}
    </Body16Medium>
  </Touchable>
)

/**
 * `titleInput` has an outline width of 0, which hides a browser's focus ring. The border colour in
 * `titleFocused` is then what shows the focus.
 */
const styles = StyleSheet.create({
  contents: {
    paddingTop: 0,
    paddingHorizontal: 16,
    paddingBottom: 100,
  },
  titleInput: {
    flex: 1,
    height: ROW_HEIGHT,
    minWidth: 0,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: gray10,
    backgroundColor: white,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  titleFocused: { borderColor: routineGreen60 },
  iconButton: {
    width: ROW_HEIGHT,
    height: ROW_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 8,
    borderColor: gray10,
    backgroundColor: white,
  },
  section: { gap: 8, paddingTop: 20 },
  table: { borderWidth: 1, borderRadius: 8, borderColor: gray10, backgroundColor: white },
  row: {
    minHeight: ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    paddingVertical: 8,
    paddingHorizontal: 16,
  },
  rowLabel: { flexShrink: 1, flexDirection: 'row' },
  emoji: { minWidth: 25 },
  words: { flexShrink: 1 },
  linkRow: { width: '100%', gap: 4 },
  link: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 4 },
  value: { flexShrink: 1, minWidth: 0 },
  submit: { alignItems: 'center', justifyContent: 'center' },
  sheet: { paddingTop: 20 },
  sheetItem: {
    minHeight: 56,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 12,
    paddingHorizontal: 24,
    borderTopWidth: 1,
    borderTopColor: gray10,
  },
})
