import { useAtomValue } from 'jotai'
import { useEffect, useState } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { FlatList } from 'react-native-gesture-handler'
import titles from '#/assets/emoji/titles.json'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { reportError } from '#/platform/diagnostics'
import { BottomSheet } from '#/ui/bottom-sheet'
import { gray5, gray50, gray60, gray90, routineGreen50 } from '#/ui/colors'
import { refuse } from '#/ui/form/refuse'
import { SearchIcon } from '#/ui/icons'
import { PlainTextInput } from '#/ui/inputs'
import { Touchable } from '#/ui/touchable'
import { Paragraph2, Paragraph3 } from '#/ui/typography'
import { windowHeightAtom, windowWidthAtom } from '#/ui/window-size'
import { Emoji } from './emoji'
import { type EmojiCategory, findEmoji, loadEmoji } from './emoji-words'

const CELL = 46
const MARGIN = 16

interface EmojiSelectorBottomSheetModalProps {
  isOpen: boolean
  onRequestClose(): void
  onEmojiSelected(emoji: string): void
}

export const EmojiSelectorBottomSheetModal = ({
  isOpen,
  onRequestClose,
  onEmojiSelected,
}: EmojiSelectorBottomSheetModalProps) => (
  <BottomSheet aria-label={t('EMOJI_BUTTON_LABEL')} isOpen={isOpen} onRequestClose={onRequestClose}>
    <EmojiPicker
      onFailure={onRequestClose}
      onPick={emoji => {
        onEmojiSelected(emoji)
        onRequestClose()
      }}
    />
  </BottomSheet>
)

function useEmoji(onFailure: () => void): EmojiCategory[] {
  const language = useAtomValue(languageAtom)
  const [categories, setCategories] = useState<EmojiCategory[]>([])
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each language
  useEffect(() => {
    loadEmoji(language).then(setCategories, error => {
      // A browser cannot load the words offline.
      reportError(error, 'loadEmoji')
      refuse('ASSETS_COMMON_USE_INTERNET_DISCONNECTED_TOAST_TEXT')
      onFailure()
    })
  }, [language])
  return categories
}

function EmojiPicker({ onPick, onFailure }: { onPick(emoji: string): void; onFailure(): void }) {
  const language = useAtomValue(languageAtom)
  const names: Record<string, string> = language in titles ? titles[language as 'en'] : titles.en
  const categories = useEmoji(onFailure)
  const [search, setSearch] = useState('')
  const [title, setTitle] = useState('smileys_emotion')
  const emojis = search.trim()
    ? findEmoji(categories, search)
    : (categories.find(category => category.title === title)?.emojis.map(({ emoji }) => emoji) ??
      [])
  const width = Math.min(useAtomValue(windowWidthAtom), 600) - 2 * MARGIN
  const columns = Math.floor(width / CELL)

  return (
    <View style={[styles.picker, { height: useAtomValue(windowHeightAtom) / 2 }]}>
      <View style={styles.search}>
        <SearchIcon width={20} height={20} fillColor={gray50} />
        <PlainTextInput
          value={search}
          onChangeText={setSearch}
          placeholder={names.search}
          returnKeyType="search"
          color={gray90}
          style={styles.searchField}
        />
      </View>
      {!search.trim() && (
        <View role="tablist" style={styles.tabs}>
          {categories.map(category => (
            <Touchable
              key={category.title}
              role="tab"
              aria-label={names[category.title]}
              aria-selected={category.title === title}
              onPress={() => setTitle(category.title)}
              style={[styles.tab, category.title === title && styles.selectedTab]}
            >
              <Emoji size={18}>{category.emojis[0]!.emoji}</Emoji>
            </Touchable>
          ))}
        </View>
      )}
      {!search.trim() && (
        <Paragraph3 color={gray60} style={styles.title}>
          {names[title]}
        </Paragraph3>
      )}
      {categories.length === 0 && <ActivityIndicator color={gray50} style={styles.loading} />}
      {categories.length > 0 && emojis.length === 0 && (
        <Paragraph2 role="status" color={gray60} textAlign="center" style={styles.loading}>
          {t('PEER_SEARCH_SCREEN_EMPTY_VIEW_MESSAGE', { searchValue: search.trim() })}
        </Paragraph2>
      )}
      <FlatList
        // Remounts the list, because it cannot change its number of columns.
        key={`${columns} ${search ? '' : title}`}
        data={emojis}
        numColumns={columns}
        keyExtractor={emoji => emoji}
        keyboardShouldPersistTaps="handled"
        initialNumToRender={60}
        renderItem={({ item }) => (
          <Touchable onPress={() => onPick(item)} style={[styles.cell, { width: width / columns }]}>
            <Emoji size={28}>{item}</Emoji>
          </Touchable>
        )}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  // Shrinks to fit above the keyboard.
  picker: { flexShrink: 1, paddingTop: 12, paddingHorizontal: MARGIN },
  search: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 20,
    backgroundColor: gray5,
  },
  searchField: { flex: 1, height: 40, outlineStyle: 'solid', outlineWidth: 0 },
  tabs: { flexDirection: 'row', marginTop: 8 },
  tab: {
    flex: 1,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  selectedTab: { borderBottomColor: routineGreen50 },
  title: { marginTop: 8 },
  loading: { marginTop: 40 },
  cell: { height: CELL, alignItems: 'center', justifyContent: 'center' },
})
