/*
 * Shows the sets as a list of two columns under a bar of category chips. The language and the
 * country determine the feed, and the chosen category filters it during rendering. The category is
 * local state, so it lasts as long as the component stays mounted.
 */
import { useAtomValue } from 'jotai'
import { useEffect, useRef, useState } from 'react'
import { FlatList, ScrollView, StyleSheet } from 'react-native'
import { RecommendRoutineTabValue, RoutineSetCategory } from '#/domain/enums'
import { CategoryChip } from '#/features/discover/category-chip'
import { SET_CATEGORIES } from '#/features/discover/content/categories'
import { filterFeed, GHOST_TEST_TITLE, getFeed } from '#/features/discover/content/feed'
import type { RoutineSet } from '#/features/discover/content/routine-set'
import { countryAtom, languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { FeedCard } from './feed-card'

/**
 * The chips appear in the order of the keys of SET_CATEGORIES. The cast is needed because
 * `Object.keys` is typed to return plain strings.
 */
const chips = Object.keys(SET_CATEGORIES) as RoutineSetCategory[]

const trackScroll = () =>
  trackEvent({
    eventName: EventNames.scroll_recommend_routine_page,
    data: { page: RecommendRoutineTabValue.routines },
  })

export function RoutineFeed() {
  const feed = getFeed(useAtomValue(languageAtom), useAtomValue(countryAtom))
  const [category, setCategory] = useState(RoutineSetCategory.All)
  const list = useRef<FlatList<RoutineSet>>(null)

  // The empty dependency list ties this event to mounting, so a change of category or language
  // does not send it again.
  useEffect(() => {
    const eventName = EventNames.view_recommend_routine_set_info_page
    trackEvent({ eventName, data: { title: GHOST_TEST_TITLE } })
  }, [])

  // Jumps to the top without animation, because the old offset has no meaning in the newly
  // filtered list. Someone far down the full feed could otherwise end up in the middle of a short
  // category. Pressing the chosen chip again also scrolls up and sends an event.
  const choose = (chosen: RoutineSetCategory) => {
    setCategory(chosen)
    list.current?.scrollToOffset({ offset: 0, animated: false })
    trackEvent({ eventName: EventNames.press_routine_set_category, data: { category: chosen } })
  }

  // With `numColumns`, the list counts rows instead of entries, so an `initialNumToRender` of 3
  // renders up to six cards at first.
  return (
    <>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.chipBar}
        contentContainerStyle={styles.chips}
      >
        {chips.map(key => (
          <CategoryChip
            key={key}
            label={t(SET_CATEGORIES[key].label)}
            color={SET_CATEGORIES[key].color}
            isChosen={key === category}
            onPress={() => choose(key)}
          />
        ))}
      </ScrollView>
      <FlatList
        ref={list}
        data={filterFeed(feed, category)}
        renderItem={({ item }) => <FeedCard entry={item} />}
        numColumns={2}
        // Fills the screen immediately instead of after the first layout.
        initialNumToRender={3}
        onScroll={trackScroll}
        scrollEventThrottle={8}
        columnWrapperStyle={styles.row}
        contentContainerStyle={styles.cards}
      />
    </>
  )
}

/**
 * `flexGrow: 0` keeps the chip bar as high as its chips, as a ScrollView would otherwise share the
 * free height with the list. `flexGrow: 1` on its content centres the chips when they are narrower
 * than the screen and still lets them scroll when they are wider.
 */
const styles = StyleSheet.create({
  chipBar: { flexGrow: 0, flexShrink: 0 },
  chips: {
    flexGrow: 1,
    justifyContent: 'center',
    gap: 8,
    paddingVertical: 14,
    paddingHorizontal: 20,
  },
  cards: { width: '100%', maxWidth: 600, alignSelf: 'center', paddingHorizontal: 20 },
  row: { justifyContent: 'space-between', paddingTop: 2, paddingBottom: 20 },
})
