import { type ReactNode, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import type { RoutineSetRoutineInfo } from '#/features/discover/content/routine-set'
import { t } from '#/localization/translation'
import { BottomSheet } from '#/ui/bottom-sheet'
import { SubmitButton } from '#/ui/buttons'
import {
  gray10,
  gray20,
  gray60,
  gray80,
  gray90,
  LIGHT_COLORS,
  routineGreen40,
  routineGreen50,
} from '#/ui/colors'
import { RoundCheckFillIcon, RoundCheckIcon } from '#/ui/icons'
import { Touchable, type TouchableProps } from '#/ui/touchable'
import { Headline3, Headline4, Paragraph1, Paragraph2 } from '#/ui/typography'

/** Long enough for the sheet to slide out. */
const CLOSING_TIME = 300

interface SheetProps {
  isOpen: boolean
  onRequestClose(): void
  defaultRoutines: RoutineSetRoutineInfo[]
  /** With the routines in the order in which they were chosen. */
  onPressCreateRoutineButton(chosen: RoutineSetRoutineInfo[]): void
}

type ChoiceProps = Pick<TouchableProps, 'onPress' | 'style'> & {
  isChosen: boolean
  children: ReactNode
}

const Choice = ({ isChosen, children, style, onPress }: ChoiceProps) => (
  <Touchable
    role="checkbox"
    aria-checked={isChosen}
    onPress={onPress}
    style={[styles.choice, style]}
  >
    {children}
    {isChosen ? (
      <RoundCheckFillIcon width={26} height={26} fillColor={routineGreen50} />
    ) : (
      <RoundCheckIcon width={26} height={26} fillColor={gray20} />
    )}
  </Touchable>
)

export function BottomSheetModalWithRecommendRoutines({
  isOpen,
  onRequestClose,
  defaultRoutines,
  onPressCreateRoutineButton,
}: SheetProps) {
  const { bottom } = useSafeAreaInsets()
  const [chosen, setChosen] = useState(defaultRoutines)
  const heading = t('RECOMMEND_ROUTINE_INFO_SCREEN_ADD_ROUTINE_MODAL_HEADLINE')
  const isAll = chosen.length === defaultRoutines.length
  const isNone = chosen.length === 0

  const toggle = (routine: RoutineSetRoutineInfo) =>
    setChosen(list =>
      list.includes(routine) ? list.filter(other => other !== routine) : [...list, routine],
    )

  const submit = () => {
    // The button can still be pressed while the sheet slides out.
    if (!isOpen) return
    onRequestClose()
    setTimeout(() => onPressCreateRoutineButton(chosen), CLOSING_TIME)
  }

  return (
    <BottomSheet
      isOpen={isOpen}
      onRequestClose={onRequestClose}
      aria-label={heading}
      swipeFrom="top"
    >
      <View style={styles.top}>
        <Headline3 role="heading" color={gray90} style={styles.text}>
          {heading}
        </Headline3>
        <Choice isChosen={isAll} onPress={() => setChosen(isAll ? [] : defaultRoutines)}>
          <Paragraph2 color={gray60}>
            {t('RECOMMEND_ROUTINE_INFO_SCREEN_ADD_ROUTINE_MODAL_PARAGRAPH')}
          </Paragraph2>
        </Choice>
      </View>
      <ScrollView bounces={false} contentContainerStyle={styles.list}>
        {defaultRoutines.map(routine => (
          <Choice
            key={routine.title}
            isChosen={chosen.includes(routine)}
            onPress={() => toggle(routine)}
            style={styles.row}
          >
            <Paragraph1 color={gray80} style={styles.text}>
              {routine.title}
            </Paragraph1>
          </Choice>
        ))}
      </ScrollView>
      <SubmitButton
        disabled={isNone}
        onPress={submit}
        style={[
          styles.submit,
          { marginBottom: 20 + bottom, backgroundColor: isNone ? gray20 : routineGreen40 },
        ]}
      >
        <Headline4 color={isNone ? gray60 : LIGHT_COLORS.oliveGreen100}>
          {t('RECOMMEND_ROUTINE_INFO_SCREEN_ADD_ROUTINE_MODAL_FIXED_BUTTON_LABEL')}
        </Headline4>
      </SubmitButton>
    </BottomSheet>
  )
}

const styles = StyleSheet.create({
  top: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingTop: 6,
    paddingHorizontal: 20,
  },
  text: { flex: 1 },
  list: { paddingHorizontal: 20 },
  choice: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 13 },
  row: { borderTopWidth: 1, borderColor: gray10 },
  submit: { marginTop: 12, marginHorizontal: 20 },
})
