/*
 * Draws one card of the feed and opens what it stands for. `FeedCard` calls `openEntry` on a
 * press, and both tell the two kinds of entry apart by the presence of `url`. Such an entry opens
 * as a link, while the others go to the info page with their contents as route parameters.
 */
import { StyleSheet, View } from 'react-native'
import type { RoutineSet } from '#/features/discover/content/routine-set'
import { inBackground } from '#/platform/background'
import { openUrl } from '#/platform/links'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { gray5, gray90, LIGHT_COLORS, lightRed40, oliveGreen50 } from '#/ui/colors'
import { Image } from '#/ui/image'
import { Touchable } from '#/ui/touchable'
import { Headline7, Paragraph2 } from '#/ui/typography'

export function openEntry(entry: RoutineSet): void {
  if ('url' in entry) {
    inBackground(openUrl(entry.url))
    return
  }
  // The return above narrows the type, so `contents` is known to exist from here on. Entries with
  // a URL send no event from this function.
  const { id, contents, title, categories } = entry
  navigateTo(RouteName.RecommendRoutineInfo, { setId: id, contents })
  // Spreading `undefined` adds nothing, so an entry without categories sends an event without that
  // field. With two tags, it sends an array of both labels.
  trackEvent({
    eventName: EventNames.view_recommend_routine_set_info_page,
    data: { title, ...(categories && { categories: categories.map(({ label }) => label) }) },
  })
}

export const FeedCard = ({ entry }: { entry: RoutineSet }) => (
  <Touchable
    role={'url' in entry ? 'link' : 'button'}
    activeOpacity={0.8}
    onPress={() => openEntry(entry)}
    style={styles.card}
  >
    <Image source={entry.thumbnailSrc} contentFit="contain" style={styles.picture} />
    <Paragraph2 color={gray90} fontWeight="500" numberOfLines={3}>
      {entry.title}
    </Paragraph2>
    {entry.badge && (
      <View
        style={[
          styles.badge,
          { backgroundColor: entry.badge === 'new' ? oliveGreen50 : lightRed40 },
        ]}
      >
        <Headline7 color={LIGHT_COLORS.white}>{entry.badge.toUpperCase()}</Headline7>
      </View>
    )}
  </Touchable>
)

/**
 * Two cards of 48% leave 4% of the row free, which the `space-between` of the feed's rows puts
 * between them.
 */
const styles = StyleSheet.create({
  card: { width: '48%', gap: 8 },
  picture: { width: '100%', aspectRatio: 500 / 443, borderRadius: 12, backgroundColor: gray5 },
  badge: { position: 'absolute', top: 8, left: 8, paddingHorizontal: 7, borderRadius: 6 },
})
