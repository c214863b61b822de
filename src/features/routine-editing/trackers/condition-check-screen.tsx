/*
 * Draws the form for one day of the mood tracker in three sections: score, emotions and memo. All
 * values and their setters come from useConditionCheck, and the sections only display what they
 * are given and report presses back. The button at the bottom saves, and stays disabled until the
 * hook says the entry is complete.
 */
import type { ReactNode } from 'react'
import { Platform, StyleSheet, View } from 'react-native'
import { getConstantAssets } from '#/assets/constants'
import { CONDITION_SCORES } from '#/domain/routines/condition-check'
import { t } from '#/localization/translation'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { FixedButton } from '#/ui/buttons'
import {
  gray5,
  gray50,
  gray60,
  gray90,
  LIGHT_COLORS,
  oliveGreen100,
  routineGreen50,
  white,
} from '#/ui/colors'
import { PlainTextInput } from '#/ui/inputs'
import { useKeyboardStatus } from '#/ui/keyboard-status'
import { Page } from '#/ui/screen/page'
import { Title16Bold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { Headline3, Paragraph1, Paragraph3 } from '#/ui/typography'
import { useConditionCheck } from './use-condition-check'

/**
 * A white block with a heading. The page behind is grey, so the gap between blocks shows as a
 * band.
 */
const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Headline3 role="heading" color={gray90}>
      {title}
    </Headline3>
    {children}
  </View>
)

/**
 * A single choice, so pressing another score replaces the current one. If score matches none of
 * the values, no button is marked as chosen.
 */
function ScoreRow({ score, onChoose }: { score: number; onChoose(score: number): void }) {
  const worst = t('CONDITION_CHECK_SCREEN_CONDITION_SCORE_LIST_SCORE_1_DESCRIPTION')
  const best = t('CONDITION_CHECK_SCREEN_CONDITION_SCORE_LIST_SCORE_7_DESCRIPTION')
  // Only the two ends have a description. Score 7 is read as "7, " and the best text, while 4
  // falls back to plain "4". The same texts stand visibly under the ends of the row.
  const names: Partial<Record<number, string>> = { 1: `1, ${worst}`, 7: `7, ${best}` }
  return (
    <>
      <View role="radiogroup" style={styles.spread}>
        {CONDITION_SCORES.map(value => {
          const isChosen = value === score
          return (
            <Touchable
              key={value}
              role="radio"
              aria-label={names[value] ?? String(value)}
              aria-checked={isChosen}
              onPress={() => onChoose(value)}
              style={[styles.score, { backgroundColor: isChosen ? routineGreen50 : gray5 }]}
            >
              <Paragraph1
                fontWeight={isChosen ? 'bold' : 'normal'}
                color={isChosen ? LIGHT_COLORS.oliveGreen100 : gray60}
              >
                {value}
              </Paragraph1>
            </Touchable>
          )
        })}
      </View>
      <View style={styles.spread}>
        <Paragraph3 color={gray60}>{worst}</Paragraph3>
        <Paragraph3 color={gray60}>{best}</Paragraph3>
      </View>
    </>
  )
}

/**
 * An emotion is identified by its name, which serves as key, label and stored value alike. Names
 * in the list must therefore be unique, and renaming one would leave entries with the old name
 * unmarked.
 */
interface EmotionsProps {
  chosen: string[]
  onToggle(name: string): void
}

/**
 * Several emotions can be chosen at once, hence checkboxes and not radio buttons. Each has its own
 * background colour, which appears only while it is chosen.
 */
const Emotions = ({ chosen, onToggle }: EmotionsProps) => (
  <View style={styles.emotions}>
    {getConstantAssets().EMOTION_LIST.map(({ name, backgroundColor }) => {
      const isChosen = chosen.includes(name)
      return (
        <Touchable
          key={name}
          role="checkbox"
          aria-checked={isChosen}
          onPress={() => onToggle(name)}
          style={[styles.emotion, { backgroundColor: isChosen ? backgroundColor : gray5 }]}
        >
          <Paragraph1 color={isChosen ? oliveGreen100 : gray60}>{name}</Paragraph1>
        </Touchable>
      )
    })}
  </View>
)

/** Records a day of the mood tracker: a score, emotions and a memo. */
export default function ConditionCheckScreen(props: ScreenProps<RouteName.ConditionCheck>) {
  const { condition, isComplete, setScore, setMemo, toggleEmotion, save } = useConditionCheck(props)
  // On Android the save button is removed while the keyboard is open, which leaves its space to
  // the memo. On other platforms it stays.
  const { isOpen: isKeyboardOpen } = useKeyboardStatus()
  return (
    <View style={styles.page}>
      <Page color={gray5} style={styles.contents}>
        <Section title={t('CONDITION_CHECK_SCREEN_CONDITION')}>
          <ScoreRow score={condition.score} onChoose={setScore} />
        </Section>
        <Section title={t('CONDITION_CHECK_SCREEN_EMOTION')}>
          <Emotions chosen={condition.emotions} onToggle={toggleEmotion} />
        </Section>
        <Section title={t('CONDITION_CHECK_SCREEN_MEMO')}>
          <PlainTextInput
            multiline
            value={condition.memo}
            onChangeText={setMemo}
            placeholder={t('CONDITION_CHECK_SCREEN_MEMO_PLACEHOLDER')}
            color={gray90}
            style={styles.memo}
          />
        </Section>
      </Page>
      {!(Platform.OS === 'android' && isKeyboardOpen) && (
        <FixedButton
          background={routineGreen50}
          disabled={!isComplete}
          onPress={save}
          style={styles.button}
        >
          <Title16Bold color={isComplete ? LIGHT_COLORS.oliveGreen100 : gray50}>
            {t(
              isComplete
                ? 'CONDITION_CHECK_SCREEN_FIXED_BUTTON_LABEL_1'
                : 'CONDITION_CHECK_SCREEN_FIXED_BUTTON_LABEL_2',
            )}
          </Title16Bold>
        </FixedButton>
      )}
    </View>
  )
}

/**
 * Scores share the width equally up to 40 points, where the radius of 20 makes a full circle. With
 * seven scores on a page 320 wide, 320 - 40 of padding - 24 of gaps leaves 256, or about 36 each.
 * The memo's outline width of 0 hides the focus outline that browsers draw.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  contents: { gap: 8, paddingTop: 0, paddingHorizontal: 0 },
  section: { gap: 16, padding: 20, backgroundColor: white },
  spread: { flexDirection: 'row', justifyContent: 'space-between', gap: 4 },
  score: {
    flex: 1,
    maxWidth: 40,
    aspectRatio: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
  },
  emotions: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  emotion: { paddingVertical: 8, paddingHorizontal: 14, borderRadius: 20 },
  memo: { minHeight: 75, outlineStyle: 'solid', outlineWidth: 0 },
  button: { minHeight: 72 },
})
