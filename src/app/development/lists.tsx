/*
 * Shows lists and loading states with made-up numbers as items: a paged list, two sortable lists
 * and a busy overlay. Each sample has buttons or gestures that bring it into its other states,
 * such as empty, failed, very long or busy. Loading is imitated with timed waits, so no server is
 * needed.
 */
import { useState } from 'react'
import { type ScrollView, StyleSheet, View } from 'react-native'
import Animated, { useAnimatedRef } from 'react-native-reanimated'
import { wait } from '#/domain/wait'
import { TextButton } from '#/ui/buttons'
import { gray5, gray10, gray60 } from '#/ui/colors'
import { BusyOverlay } from '#/ui/screen/busy-overlay'
import { PagedList } from '#/ui/screen/paged-list'
import { useBusy } from '#/ui/screen/use-busy'
import { usePages } from '#/ui/screen/use-pages'
import { SortableList } from '#/ui/sortable/sortable-list'
import { Headline5, Paragraph2 } from '#/ui/typography'
import { Sample, Section } from './section'
import type { Words } from './words'

/**
 * Items per page. The paged sample starts with three full pages, which is 60 items.
 */
const PAGE = 20
/**
 * Counts on from `from` without including it: `numbers(20, 3)` gives 21, 22 and 23. The number of
 * items loaded so far can therefore be passed as it is.
 */
const numbers = (from: number, length: number) => Array.from({ length }, (_, at) => from + at + 1)

function Paged({ words }: { words: Words }) {
  // The total number of items on offer. The button switches it between 60 and 0 to show the empty
  // state.
  const [length, setLength] = useState(3 * PAGE)
  // The cursor is the number of items already loaded. With a length of 60, the cursors 0, 20 and
  // 40 each give 20 items, and 60 gives an empty page with the cursor still at 60. The wait makes
  // the loading state visible. The network is checked after it, so going offline during the wait
  // also makes the request fail.
  const pages = usePages(`${length}`, async (cursor: number = 0) => {
    await wait(400)
    if (!navigator.onLine) throw new Error('Offline')
    const items = numbers(cursor, Math.min(PAGE, length - cursor))
    return { items, cursor: cursor + items.length }
  })
  return (
    <Sample name="PagedList: pull it, scroll it, switch the network off">
      <View testID="paged" style={styles.window}>
        <PagedList
          data={pages}
          keyOf={String}
          renderItem={number => (
            <Paragraph2 style={styles.line}>{`${words.nickname} ${number}`}</Paragraph2>
          )}
          empty={words.question}
          end={
            <Paragraph2 color={gray60} textAlign="center" style={styles.line}>
              That is all
            </Paragraph2>
          }
        />
      </View>
      <TextButton onPress={() => setLength(length ? 0 : 3 * PAGE)}>
        <Headline5>{length ? 'Empty it' : 'Fill it'}</Headline5>
      </TextButton>
    </Sample>
  )
}

/**
 * Shows a sortable list that is dragged by the whole row or by a handle. Item 3 has the long
 * title, so sorting is tried with rows of unequal height.
 */
function Sorted({ words, dragFrom }: { words: Words; dragFrom: 'row' | 'handle' }) {
  // The list doesn't keep the order itself: `onReorder` puts the new order here, and it comes back
  // through `items`. The button replaces the five rows with 200, in their starting order.
  const [items, setItems] = useState(numbers(0, 5))
  // Given to both the scroll view and the list inside it, so that the list can reach the view that
  // scrolls it.
  const scrollRef = useAnimatedRef<ScrollView>()
  const titleOf = (number: number) => `${number === 3 ? words.long : words.title} ${number}`
  return (
    <Sample name={`SortableList, dragged from the ${dragFrom}`}>
      <Animated.ScrollView
        ref={scrollRef}
        testID={`sorted-${dragFrom}`}
        style={styles.window}
        contentContainerStyle={styles.padded}
      >
        <SortableList
          items={items}
          keyOf={String}
          titleOf={titleOf}
          onReorder={setItems}
          dragFrom={dragFrom}
          scrollRef={scrollRef}
          gap={8}
          renderItem={(number, { handle }) => (
            <View style={styles.row}>
              <Paragraph2 style={[styles.line, styles.title]}>{titleOf(number)}</Paragraph2>
              {handle}
            </View>
          )}
        />
      </Animated.ScrollView>
      <TextButton onPress={() => setItems(numbers(0, 200))}>
        <Headline5>200 rows</Headline5>
      </TextButton>
    </Sample>
  )
}

/**
 * `run` gets a function and not a promise, so the wait of 1.5 seconds begins only when `run` calls
 * it. `isBusy` then drives the overlay.
 */
function Busy({ words }: { words: Words }) {
  const { isBusy, run } = useBusy()
  return (
    <Sample name="useBusy, BusyOverlay">
      <TextButton padding="40px" onPress={() => run(() => wait(1_500))}>
        <Headline5>{words.save}</Headline5>
      </TextButton>
      <BusyOverlay isBusy={isBusy} />
    </Sample>
  )
}

export const Lists = ({ words }: { words: Words }) => (
  <Section title="Lists and loading">
    <Paged words={words} />
    <Sorted words={words} dragFrom="row" />
    <Sorted words={words} dragFrom="handle" />
    <Busy words={words} />
  </Section>
)

/**
 * The fixed height of `window` makes these lists scroll inside their frame, although the page
 * around them scrolls too.
 */
const styles = StyleSheet.create({
  window: { height: 340, borderWidth: 1, borderRadius: 12, borderColor: gray10 },
  padded: { padding: 8 },
  line: { padding: 12 },
  row: { flexDirection: 'row', alignItems: 'center', borderRadius: 10, backgroundColor: gray5 },
  title: { flex: 1 },
})
