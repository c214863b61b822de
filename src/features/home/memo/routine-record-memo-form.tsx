import { useSetAtom } from 'jotai'
import { useEffect, useRef } from 'react'
import { KeyboardAvoidingView, Platform, StyleSheet, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { resourceRef } from '#/assets/resources'
import { formatDateId } from '#/domain/dates'
import { MemoType } from '#/domain/enums'
import { OPTION_BAR_ID, useRecordBarFocus } from '#/features/home/table/record-focus'
import { memoTopAtom } from '#/features/home/table/use-record-options'
import { t } from '#/localization/translation'
import { useAppSelector } from '#/store/hooks'
import type { HomeMemoState } from '#/store/slices/home'
import { gray20, gray50, gray70, gray80, isLightTheme, routineGreen60, white } from '#/ui/colors'
import { TrashIcon, XIcon } from '#/ui/icons'
import { Image } from '#/ui/image'
import { PlainTextInput } from '#/ui/inputs/plain-text-input'
import { HorizontalLine, HorizontalSpacer } from '#/ui/layout'
import { Pressable } from '#/ui/pressable'
import { Touchable } from '#/ui/touchable'
import { Headline4, Headline5 } from '#/ui/typography'
import { longestMemo } from './memo-text'
import { useRoutineRecordMemo } from './use-routine-record-memo'

const pictures = {
  [MemoType.Short]: { name: isLightTheme ? 'shortMemoIcon' : 'shortMemoIconDark', width: 34 },
  [MemoType.Long]: { name: isLightTheme ? 'longMemoIcon' : 'longMemoIconDark', width: 36 },
} as const

interface HeaderProps {
  memo: HomeMemoState
  onClose(): void
}

function Header({ memo: { info, type }, onClose }: HeaderProps) {
  const { name, width } = pictures[type]
  return (
    <View style={styles.header}>
      <Image source={resourceRef.current[name]} style={{ width, height: 27 }} />
      <Headline5 color={gray70} numberOfLines={1} style={styles.title}>
        {info.title}
      </Headline5>
      <Touchable aria-label={t('COMMON_CLOSE')} hitSlop={8} onPress={onClose}>
        <XIcon width={30} height={30} fillColor={gray80} />
      </Touchable>
    </View>
  )
}

interface SaveButtonProps {
  disabled?: boolean
  onPress(): void
}

const SaveButton = ({ disabled, onPress }: SaveButtonProps) => (
  <Touchable disabled={disabled} hitSlop={8} onPress={onPress} style={styles.save}>
    <Headline4 color={disabled ? gray20 : routineGreen60}>
      {t('ROUTINE_RECORD_MEMO_FORM_SAVE_BUTTON_LABEL')}
    </Headline4>
  </Touchable>
)

type FieldProps = { memo: HomeMemoState } & ReturnType<typeof useRoutineRecordMemo>

/** In browsers, an iPhone's `numeric` keyboard has no decimal mark. */
const NUMBERS = Platform.OS === 'web' ? 'decimal-pad' : 'numeric'

const ShortMemo = ({
  memo: { autoFocus, readOnly },
  inputValue,
  isNumeric,
  canSave,
  changeInput,
  save,
}: FieldProps) => (
  <View style={styles.shortField}>
    <PlainTextInput
      value={inputValue}
      onChangeText={changeInput}
      onSubmitEditing={save}
      blurOnSubmit={false}
      autoFocus={autoFocus}
      disabled={readOnly}
      keyboardType={isNumeric ? NUMBERS : 'default'}
      returnKeyType="done"
      placeholder={t(
        isNumeric
          ? 'ROUTINE_RECORD_MEMO_FORM_SHORT_MEMO_NUMERIC_TRACK_ROUTINE_PLACEHOLDER'
          : 'ROUTINE_RECORD_MEMO_FORM_SHORT_MEMO_PLACEHOLDER',
      )}
      color={gray80}
      fontSize={15}
      style={styles.shortInput}
    />
    {!readOnly && <SaveButton disabled={!canSave} onPress={save} />}
  </View>
)

const LongMemo = ({
  memo: { type, autoFocus, readOnly },
  inputValue,
  changeInput,
  save,
  askToDelete,
}: FieldProps) => (
  <>
    <HorizontalLine />
    <View style={styles.longField}>
      {readOnly ? (
        <HorizontalSpacer size={30} />
      ) : (
        <Touchable
          aria-label={t('USE_ROUTINE_RECORD_MEMO_DELETE_BUTTON_LABEL')}
          hitSlop={8}
          onPress={askToDelete}
        >
          <TrashIcon width={24} height={24} fillColor={gray50} />
        </Touchable>
      )}
      <PlainTextInput
        multiline
        value={inputValue}
        onChangeText={changeInput}
        autoFocus={autoFocus}
        disabled={readOnly}
        maxLength={longestMemo(type, inputValue)}
        placeholder={t('ROUTINE_RECORD_MEMO_FORM_LONG_MEMO_PLACEHOLDER')}
        color={gray80}
        fontSize={15}
        style={styles.longInput}
      />
      {!readOnly && (
        <View style={styles.longSave}>
          <SaveButton onPress={save} />
        </View>
      )}
    </View>
  </>
)

function MemoBar({ memo }: { memo: HomeMemoState }) {
  const form = useRoutineRecordMemo(memo)
  const bar = useRef<View>(null)
  // The option bar can be open above the memo. Both then share the focus.
  useRecordBarFocus(bar, form.requestClose, OPTION_BAR_ID)
  const setTop = useSetAtom(memoTopAtom)
  useEffect(() => () => setTop(Number.POSITIVE_INFINITY), [setTop])
  const Field = memo.type === MemoType.Short ? ShortMemo : LongMemo

  return (
    <KeyboardAvoidingView behavior="padding" style={styles.screen}>
      {form.isChanged && (
        <Pressable
          aria-hidden
          focusable={false}
          tabIndex={-1}
          onPress={form.requestClose}
          style={[StyleSheet.absoluteFill, styles.beside]}
        />
      )}
      <View
        ref={bar}
        role="region"
        aria-label={memo.info.title}
        onLayout={({ nativeEvent }) => setTop(nativeEvent.layout.y)}
        style={styles.bar}
      >
        <HorizontalLine />
        <SafeAreaView edges={['bottom']} style={styles.content}>
          <Header memo={memo} onClose={form.close} />
          <Field memo={memo} {...form} />
        </SafeAreaView>
      </View>
    </KeyboardAvoidingView>
  )
}

/** The bar for writing a memo, or the number that a routine records. */
export function RoutineRecordMemoForm() {
  const memo = useAppSelector(({ home }) => home.homeMemo)
  if (!memo) return null
  const { info, type, autoFocus } = memo
  // Remounts for another memo, and when the same memo switches from reading to writing.
  return <MemoBar key={`${type} ${info.id} ${formatDateId(info.date)} ${autoFocus}`} memo={memo} />
}

const styles = StyleSheet.create({
  screen: { ...StyleSheet.absoluteFill, justifyContent: 'flex-end', pointerEvents: 'box-none' },
  beside: { cursor: 'auto' },
  bar: { maxHeight: '100%', backgroundColor: white },
  content: { flexShrink: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 8,
    paddingHorizontal: 16,
  },
  title: { flex: 1 },
  save: { paddingVertical: 8, paddingHorizontal: 4 },
  shortField: {
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: 16,
    marginBottom: 12,
    paddingLeft: 16,
    paddingRight: 12,
    borderWidth: 1,
    borderRadius: 100,
    borderColor: gray20,
  },
  shortInput: { flex: 1, minWidth: 0, paddingVertical: 10, outlineStyle: 'solid', outlineWidth: 0 },
  longField: {
    flexShrink: 1,
    flexDirection: 'row',
    gap: 8,
    maxHeight: 250,
    paddingVertical: 12,
    paddingHorizontal: 16,
  },
  longInput: {
    flex: 1,
    minWidth: 0,
    minHeight: 80,
    padding: 0,
    textAlignVertical: 'top',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  longSave: { justifyContent: 'flex-end' },
})
