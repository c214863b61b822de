import { StyleSheet, View } from 'react-native'
import { type TranslationKey, t } from '#/localization/translation'
import { gray90 } from '#/ui/colors'
import { WheelPicker } from '#/ui/inputs'
import { RichText } from '#/ui/rich-text'
import { Headline3 } from '#/ui/typography'

interface IntervalSelectorProps {
  /** Its text contains `<intervalInput/>` in the place of the wheel. */
  sentence: TranslationKey
  /** The largest number on the wheel. */
  largest: number
  interval: number
  setInterval(interval: number): void
}

/** A sentence such as "Every 3 days" with a wheel for its number. */
export function IntervalSelector({
  sentence,
  largest,
  interval,
  setInterval,
}: IntervalSelectorProps) {
  const [before, after] = t(sentence).split('<intervalInput/>')
  const name = t(sentence)
    .replace(/<[^>]+>/g, ' ')
    .trim()
  const part = (text = '') =>
    !!text && (
      <Headline3 color={gray90} style={styles.words}>
        <RichText text={text} />
      </Headline3>
    )
  return (
    <View style={styles.sentence}>
      {part(before)}
      <WheelPicker
        aria-label={name}
        options={Array.from({ length: largest }, (_, index) => String(index + 1))}
        selected={interval - 1}
        onSelect={place => setInterval(place + 1)}
      />
      {part(after)}
    </View>
  )
}

const styles = StyleSheet.create({
  sentence: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  words: { flexShrink: 1 },
})
