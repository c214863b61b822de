/** The intro's pages for languages without screenshots of the app. */
import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet, View } from 'react-native'
import { resourceRef } from '#/assets/resources'
import { t } from '#/localization/translation'
import { gray5, gray10, gray60, gray80, gray100, isLightTheme, white } from '#/ui/colors'
import { Image } from '#/ui/image'
import { Detail13SemiBold, Heading36Bold, Title14Bold, Title16SemiBold } from '#/ui/text-presets'

/**
 * Not passed through `t`, so the label is the same in every language.
 */
const STEP2_TEXT = { imageTitle: 'Behavior Model' }

/**
 * The graph is a picture and cannot take its colours from the theme, so each theme has its own
 * resource.
 */
export const IntroScreenStep2 = () => (
  <View style={styles.panel}>
    <View style={styles.label}>
      <Title14Bold color={gray80}>{STEP2_TEXT.imageTitle}</Title14Bold>
    </View>
    <Image
      source={resourceRef.current[isLightTheme ? 'step2GraphImage' : 'step2GraphImageDark']}
      contentFit="contain"
      style={styles.graph}
    />
  </View>
)

/**
 * The number is both the React key and the end of the title's translation key, so a new row needs
 * a matching `INTRO_STEP3_CONTENT_TITLE` text. `as const` keeps the numbers as literal types,
 * which lets the compiler check those keys.
 */
const features = [
  [1, '⏱️', '#E3F6FF'],
  [2, '⏰', '#FFE8E8'],
  [3, '🔥', '#FEFFC8'],
  [4, '📖', '#FFF4DE'],
  [5, '✅', '#EEFFCA'],
  [6, '🖍️', '#FFE8F8'],
  [7, '📊', gray5],
  [8, '🚦', '#E7DEFF'],
  [9, '📝', '#F8F1EB'],
  [10, '🎯', '#EEFFCA'],
  [11, '🏆', '#D7FCDF'],
  [12, '🙋‍♀️', '#EBF3FF'],
  [13, '🌿', '#FEFFC8'],
  [14, '🔒', '#E3F6FF'],
  [15, '😄', '#FFE8E8'],
] as const

/**
 * The gradient comes last so that it lies over the cards and fades the lower rows into the page.
 * Its suffixes are hex alpha: `00` is transparent and `4d` is about 30%, so `white` must be a
 * six-digit hex colour. The individual card colours apply only in the light theme. The emoji stay
 * hidden from screen readers, which read the titles instead.
 */
export const IntroScreenStep3 = () => (
  <View style={styles.grid}>
    {features.map(([number, emoji, color]) => (
      <View key={number} style={[styles.card, { backgroundColor: isLightTheme ? color : gray5 }]}>
        <Heading36Bold aria-hidden allowFontScaling={false}>
          {emoji}
        </Heading36Bold>
        <Detail13SemiBold color={gray80} textAlign="center">
          {t(`INTRO_STEP3_CONTENT_TITLE${number}`)}
        </Detail13SemiBold>
      </View>
    ))}
    <LinearGradient colors={[`${white}00`, `${white}4d`, white]} style={styles.fade} />
  </View>
)

/**
 * The figures are built during render, so their texts follow the current language. Each `subTitle`
 * is also a React key and must differ from the others.
 */
export function IntroScreenStep4() {
  const { introStep4Background, bayTreeLeft, bayTreeRight } = resourceRef.current
  const figures = [
    { title: '19', subTitle: t('INTRO_CONTENT_SUBTITLE1') },
    { title: t('INTRO_CONTENT_TITLE2'), subTitle: t('INTRO_CONTENT_SUBTITLE2') },
    { title: '37', subTitle: t('INTRO_CONTENT_SUBTITLE3') },
    { title: t('INTRO_CONTENT_TITLE1'), subTitle: t('INTRO_CONTENT_SUBTITLE4'), fontSize: 26 },
  ]
  // The background is rendered first so that it lies behind the figures. A figure without its own
  // `fontSize` uses 36.
  return (
    <View style={styles.figures}>
      <Image source={introStep4Background} contentFit="fill" style={styles.bubbles} />
      {figures.map(({ title, subTitle, fontSize = 36 }) => (
        <View key={subTitle} style={styles.figure}>
          <Image source={bayTreeLeft} contentFit="contain" style={styles.laurel} />
          <View style={styles.words}>
            <Heading36Bold fontSize={fontSize} color={gray100} textAlign="center">
              {title}
            </Heading36Bold>
            <Title16SemiBold color={gray60} textAlign="center">
              {subTitle}
            </Title16SemiBold>
          </View>
          <Image source={bayTreeRight} contentFit="contain" style={styles.laurel} />
        </View>
      ))}
    </View>
  )
}

/**
 * Three cards of 30.8% fill 92.4% of a row. At the full width of 312, that leaves two gaps of
 * about 11.9, close to the `rowGap` of 12. `bubbles` reaches 20 beyond each side, and `words` may
 * shrink so that long texts wrap between the two laurels.
 */
const styles = StyleSheet.create({
  panel: {
    width: '100%',
    maxWidth: 430,
    alignItems: 'center',
    gap: 16,
    padding: 24,
    borderRadius: 20,
    backgroundColor: gray5,
  },
  label: { paddingVertical: 4, paddingHorizontal: 12, borderRadius: 8, backgroundColor: gray10 },
  graph: { width: '100%', maxWidth: 274, aspectRatio: 1 },
  grid: {
    width: '100%',
    maxWidth: 312,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: 12,
  },
  card: { width: '30.8%', alignItems: 'center', paddingVertical: 14, borderRadius: 20 },
  fade: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  figures: { width: '100%', maxWidth: 430, alignItems: 'center', gap: 40 },
  bubbles: { position: 'absolute', top: -40, bottom: -24, left: -20, right: -20 },
  figure: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 4 },
  words: { flexShrink: 1 },
  laurel: { width: 56, height: 56 },
})
