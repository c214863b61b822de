/** The pictures of the guide's four tips, built from text so that they can be translated. */
import { Fragment, type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { type TranslationKey, t } from '#/localization/translation'
import { gray5, gray10, gray50, gray60, gray80, gray90, lightBlue50, white } from '#/ui/colors'
import { LinkIcon } from '#/ui/icons/later'
import { Paragraph2 } from '#/ui/typography'

/**
 * The shared frame of the pictures, which lays out its children in a centred row.
 */
const Panel = ({ children }: { children: ReactNode }) => (
  <View style={styles.panel}>{children}</View>
)

/**
 * Hidden from screen readers, because arrows and dots are only decoration.
 */
const Sign = ({ children }: { children: string }) => (
  <Paragraph2 aria-hidden color={gray50}>
    {children}
  </Paragraph2>
)

/**
 * The `whole` style comes after `pill`, so its flexShrink of 0 wins and the pill keeps its width,
 * up to 55% of the panel.
 */
const Pill = ({ text, isWhole = false }: { text: TranslationKey; isWhole?: boolean }) => (
  <View style={[styles.pill, isWhole && styles.whole]}>
    <Paragraph2 fontWeight="600" color={white} textAlign="center">
      {t(text)}
    </Paragraph2>
  </View>
)

interface StepsProps {
  /**
   * The keys also serve as React keys, so a list must not contain the same one twice.
   */
  texts: TranslationKey[]
  /**
   * Colours only the first text. Its number stays gray like the others.
   */
  firstColor?: string
  /**
   * Puts a link icon between the boxes and dots after the last one.
   */
  isLinked?: boolean
}

/**
 * The numbers come from the position in the list, not from the translation keys. Three linked
 * texts give boxes 1 to 3, two link icons (before the second and the third box) and the dots at
 * the end.
 */
const Steps = ({ texts, firstColor = gray80, isLinked = false }: StepsProps) => (
  <View style={styles.steps}>
    {texts.map((text, index) => (
      <Fragment key={text}>
        {isLinked && index > 0 && <LinkIcon width={16} height={16} fillColor={gray50} />}
        <View style={[styles.box, styles.step]}>
          <Paragraph2 color={gray60}>{index + 1}</Paragraph2>
          <Paragraph2 color={index === 0 ? firstColor : gray80} style={styles.text}>
            {t(text)}
          </Paragraph2>
        </View>
      </Fragment>
    ))}
    {isLinked && <Sign>⋮</Sign>}
  </View>
)

/**
 * The keys are the tip numbers that the guide screen passes to Tip. A new picture also needs its
 * number in the screen's list, and a title and a description with that number in the translations.
 */
export const illustrations = {
  1: () => (
    <Panel>
      <View style={styles.box}>
        <Paragraph2 color={lightBlue50} style={styles.underlined}>
          {t('ROUTINE_GROUP_GUIDE_IMAGE_1_1')}
        </Paragraph2>
      </View>
      <Sign>→</Sign>
      <Pill isWhole text="ROUTINE_GROUP_GUIDE_IMAGE_1_2" />
    </Panel>
  ),
  // The const assertions keep the literal types, so each built key, such as
  // ROUTINE_GROUP_GUIDE_IMAGE_2_1, is checked against TranslationKey.
  2: () => (
    <Panel>
      <Steps
        firstColor={lightBlue50}
        texts={([1, 2, 3] as const).map(row => `ROUTINE_GROUP_GUIDE_IMAGE_2_${row}` as const)}
      />
    </Panel>
  ),
  3: () => (
    <Panel>
      <Steps
        isLinked
        texts={([1, 2, 3] as const).map(row => `ROUTINE_GROUP_GUIDE_IMAGE_3_${row}` as const)}
      />
    </Panel>
  ),
  // The pill takes the first text, so the steps begin with key 2. They are still numbered from 1,
  // which means that the text of key 2 stands beside the number 1.
  4: () => (
    <Panel>
      <Pill text="ROUTINE_GROUP_GUIDE_IMAGE_4_1" />
      <Sign>→</Sign>
      <Steps
        texts={([2, 3, 4] as const).map(row => `ROUTINE_GROUP_GUIDE_IMAGE_4_${row}` as const)}
      />
    </Panel>
  ),
}

/**
 * Boxes and texts may shrink so that long translations wrap inside the panel. Stretching the steps
 * gives all boxes of a list the same width.
 */
const styles = StyleSheet.create({
  panel: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingVertical: 20,
    paddingHorizontal: 12,
    borderRadius: 12,
    backgroundColor: gray5,
  },
  box: {
    flexShrink: 1,
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: gray10,
    backgroundColor: white,
  },
  pill: {
    flexShrink: 1,
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderRadius: 20,
    backgroundColor: gray90,
  },
  /** In some languages, it is a single word that would break in the middle. */
  whole: { flexShrink: 0, maxWidth: '55%' },
  steps: { flexShrink: 1, alignItems: 'center', gap: 6 },
  step: { alignSelf: 'stretch', flexDirection: 'row', gap: 8 },
  text: { flexShrink: 1 },
  underlined: { textDecorationLine: 'underline' },
})
