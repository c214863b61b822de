import { useAtomValue } from 'jotai'
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { resourceRef } from '#/assets/resources'
import { Language } from '#/domain/language'
import { t } from '#/localization/translation'
import {
  black,
  cardOutline,
  DARK_COLORS,
  elevation2,
  gray10,
  gray60,
  isLightTheme,
  LIGHT_COLORS,
  oliveGreen100,
} from '#/ui/colors'
import { ArrowRightTailIcon } from '#/ui/icons'
import { Image } from '#/ui/image'
import { HorizontalSpacer, VerticalLine } from '#/ui/layout'
import { Touchable } from '#/ui/touchable'
import { Paragraph6, Text } from '#/ui/typography'
import { windowWidthAtom } from '#/ui/window-size'
import {
  basicOptions,
  type OptionGroups,
  type RecordOption,
  todoOptions,
  trackOptions,
} from './option-buttons'

const picture = (light: PictureName, dark: PictureName, width: number, height: number) => () => (
  <Image
    source={resourceRef.current[isLightTheme ? light : dark]}
    contentFit="contain"
    style={{ width, height }}
  />
)

type PictureName =
  | 'longMemoIcon'
  | 'longMemoIconDark'
  | 'shortMemoIcon'
  | 'shortMemoIconDark'
  | 'todoDelayIcon'
  | 'todoDelayDarkIcon'

const Emoji = ({ children }: { children: string }) => (
  <Text allowFontScaling={false} style={styles.emoji}>
    {children}
  </Text>
)

const options = {
  longMemo: {
    label: 'COMMON_OPTION_TOGGLE_LONG_MEMO_LABEL',
    draw: picture('longMemoIcon', 'longMemoIconDark', 36, 27),
  },
  shortMemo: {
    label: 'COMMON_OPTION_TOGGLE_SHORT_MEMO_LABEL',
    draw: picture('shortMemoIcon', 'shortMemoIconDark', 34, 27),
  },
  skip: {
    label: 'COMMON_OPTION_TOGGLE_SKIP_LABEL',
    draw: () => <ArrowRightTailIcon width={24} height={27} fillColor={gray60} />,
  },
  rest: { label: 'COMMON_OPTION_TOGGLE_REST_LABEL', draw: () => <Emoji>💬</Emoji> },
  success: { label: 'COMMON_OPTION_TOGGLE_MODIFY_LABEL', draw: () => <Emoji>✍️</Emoji> },
  delay: {
    label: 'COMMON_OPTION_TOGGLE_DELAY_LABEL',
    draw: picture('todoDelayIcon', 'todoDelayDarkIcon', 20, 27),
  },
} as const satisfies Record<RecordOption, { label: string; draw(): ReactNode }>

/** Space for the row's record cell, to the right of the bar. */
const ROOM_BESIDE_BAR = 64

const isMemo = (option: RecordOption) => option === 'longMemo' || option === 'shortMemo'

/** Korean letters are taller than the Latin ones that these two labels were measured for. */
const memoLineHeight = (option: RecordOption, language: Language) => {
  if (!isMemo(option)) return undefined
  return { lineHeight: language === Language.KO ? 15 : 11 }
}

interface OptionBarProps {
  groups: OptionGroups
  language: Language
  handlers: Partial<Record<RecordOption, () => void>>
  dividerColor?: string
  paddingLeft?: number
}

function OptionBar({ groups, language, handlers, dividerColor, paddingLeft = 6 }: OptionBarProps) {
  const maxWidth = useAtomValue(windowWidthAtom) - ROOM_BESIDE_BAR
  const draw = (option: RecordOption) => (
    <Touchable
      key={option}
      onPress={() => handlers[option]?.()}
      style={[styles.button, isMemo(option) && styles.memo]}
    >
      {options[option].draw()}
      <Paragraph6 color={oliveGreen100} style={[styles.label, memoLineHeight(option, language)]}>
        {t(options[option].label)}
      </Paragraph6>
    </Touchable>
  )
  return (
    <View style={[styles.bar, { paddingLeft, maxWidth }]}>
      {groups.memos.map(draw)}
      {groups.changes.length > 0 && (
        <>
          <HorizontalSpacer size={6} />
          <VerticalLine size={25} color={dividerColor} />
        </>
      )}
      {groups.changes.map(draw)}
    </View>
  )
}

interface MemoHandlers {
  onPressLongMemo(): void
  onPressShortMemo(): void
}

interface RoutineToggleProps extends MemoHandlers {
  status: string
  /** The routine recurs a number of times per week, not on fixed days. */
  isRecurrenceTimesRoutine: boolean
  language: Language
  onPressRest(): void
  onPressSkip(): void
}

const routineHandlers = (props: RoutineToggleProps) => ({
  longMemo: props.onPressLongMemo,
  shortMemo: props.onPressShortMemo,
  rest: props.onPressRest,
  skip: props.onPressSkip,
})

export const BasicRoutineRecordOptionToggle = (props: RoutineToggleProps) => (
  <OptionBar
    groups={basicOptions(props.status, props.isRecurrenceTimesRoutine)}
    language={props.language}
    handlers={routineHandlers(props)}
  />
)

export const TrackRoutineRecordOptionToggle = (
  props: RoutineToggleProps & { onPressSuccess(): void },
) => (
  <OptionBar
    groups={trackOptions(props.status, props.isRecurrenceTimesRoutine)}
    language={props.language}
    handlers={{ ...routineHandlers(props), success: props.onPressSuccess }}
  />
)

interface TodoToggleProps extends MemoHandlers {
  status: string
  language: Language
  onPressDelay(): void
}

export const TodoOptionToggle = ({
  status,
  language,
  onPressLongMemo,
  onPressShortMemo,
  onPressDelay,
}: TodoToggleProps) => (
  <OptionBar
    groups={todoOptions(status)}
    language={language}
    handlers={{ longMemo: onPressLongMemo, shortMemo: onPressShortMemo, delay: onPressDelay }}
    dividerColor={gray10}
    paddingLeft={10}
  />
)

const styles = StyleSheet.create({
  bar: {
    ...cardOutline,
    alignSelf: 'flex-start',
    minHeight: 53,
    flexDirection: 'row',
    alignItems: 'center',
    paddingRight: 10,
    borderRadius: 27,
    backgroundColor: isLightTheme ? LIGHT_COLORS.white : DARK_COLORS.gray5,
    borderWidth: isLightTheme ? 0 : 1,
    borderColor: DARK_COLORS.gray20,
    ...elevation2,
  },
  button: {
    minWidth: 38,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 3,
    borderRadius: 5,
  },
  /** Memo labels have two words in most languages. They wrap if the bar is too narrow. */
  memo: { flexShrink: 1 },
  label: { textAlign: 'center' },
  emoji: { fontSize: 18, lineHeight: 27, color: black },
})
