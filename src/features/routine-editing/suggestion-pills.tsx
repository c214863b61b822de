/*
 * Offers ready-made texts as a wrapping group of buttons, and a titled box of recently used ones
 * built on the same group. Pressing a pill hands its text to the parent, which decides what to do
 * with it.
 */
import { StyleSheet, View } from 'react-native'
import { t } from '#/localization/translation'
import { OutlineButton } from '#/ui/buttons'
import { gray5, gray20, gray80 } from '#/ui/colors'
import { Headline5, Paragraph1 } from '#/ui/typography'

/**
 * Each text is also its pill's React key, so the list must not contain duplicates.
 */
interface SuggestionPillsProps {
  texts: string[]
  onPress(text: string): void
}

/** Texts that fill a field when pressed. */
export const SuggestionPills = ({ texts, onPress }: SuggestionPillsProps) => (
  <View style={styles.pills}>
    {texts.map(text => (
      <OutlineButton
        key={text}
        padding="8px 16px"
        borderColor={gray20}
        onPress={() => onPress(text)}
        style={styles.pill}
      >
        <Paragraph1 numberOfLines={1} color={gray80}>
          {text}
        </Paragraph1>
      </OutlineButton>
    ))}
  </View>
)

/**
 * Renders nothing for an empty list, title included. The comparison yields false, whereas a bare
 * length would yield 0, which React would try to render.
 */
export const RecentPills = (props: SuggestionPillsProps) =>
  props.texts.length > 0 && (
    <View style={styles.recent}>
      <Headline5 color={gray80}>{t('OCCASION_CHANGE_VIEW_RECENTLY_USED')}</Headline5>
      <SuggestionPills {...props} />
    </View>
  )

const styles = StyleSheet.create({
  pills: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  pill: { maxWidth: '100%', borderRadius: 20 },
  recent: { gap: 12, padding: 16, borderRadius: 8, backgroundColor: gray5 },
})
