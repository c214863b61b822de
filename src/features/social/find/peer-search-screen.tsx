import { useEffect, useRef, useState } from 'react'
import { FlatList, Keyboard, Platform, StyleSheet, type TextInput, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { core } from '#/data/core'
import { getBadgesArray } from '#/domain/lights/badge-levels'
import type { UserProfile } from '#/domain/people/user-profile'
import { t, translate } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { HeaderGoBackButton } from '#/ui/buttons'
import { gray5, gray40, gray50, gray60, gray90, routineGreen50 } from '#/ui/colors'
import { Dot } from '#/ui/dot'
import { SearchIcon } from '#/ui/icons'
import { RoundXFillIcon } from '#/ui/icons/later'
import { PlainTextInput } from '#/ui/inputs/plain-text-input'
import { PlatformText } from '#/ui/platform-text'
import { Badges, ProfileImage } from '#/ui/profile'
import { Loaded } from '#/ui/screen/loaded'
import { UnseenHeading } from '#/ui/screen/unseen-heading'
import { useLoad } from '#/ui/screen/use-load'
import { TabLabels } from '#/ui/tab-labels'
import { FontWeight } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { Paragraph2 } from '#/ui/typography'

const LONGEST_WORD = 11
/** The number of results that screen readers announce. */
const SAID = 3

const fields = [
  {
    label: 'PEER_SEARCH_SCREEN_SEARCHNAME_TAB_LABEL',
    search: 'searchBySearchname',
    fromWhere: '검색; 검색 ID',
  },
  {
    label: 'PEER_SEARCH_SCREEN_NICKNAME_TAB_LABEL',
    search: 'searchByNickname',
    fromWhere: '검색; 이름',
  },
] as const

const trackFocus = () => trackEvent({ eventName: EventNames.focus_peer_search_input })

const Message = ({ text }: { text: string }) => (
  <Paragraph2 role="status" color={gray60} textAlign="center" style={styles.message}>
    {text}
  </Paragraph2>
)

const FoundRow = ({ peer, fromWhere }: { peer: UserProfile; fromWhere: string }) => (
  <Touchable
    testID={`@${peer.searchname}`}
    onPress={() => navigateTo(RouteName.PeerHomeScreen, { userUid: peer.userUid, fromWhere })}
    style={styles.row}
  >
    <ProfileImage
      width={40}
      uri={peer.profileImage}
      nickname={peer.nickname}
      createdAt={peer.createdAt}
    />
    <Paragraph2 color={gray90} numberOfLines={1} style={styles.nickname}>
      {peer.nickname}
    </Paragraph2>
    <Badges badges={getBadgesArray(peer)} flexDirection="row" padding={2} />
    <Paragraph2 color={gray50} numberOfLines={1} style={styles.searchname}>
      @{peer.searchname}
    </Paragraph2>
    {peer.isOnline && (
      <Dot role="img" aria-label={t('PEER_ONLINE_LABEL')} size={8} color={routineGreen50} />
    )}
  </Touchable>
)

/** Leaves out the person who is searching. */
function useFound(word: string, { search }: (typeof fields)[number]) {
  const userUid = useAppSelector(({ user }) => user.profile?.userUid) ?? ''
  return useLoad(`${search}/${word}`, async () =>
    (await core.user[search](word)).filter(peer => peer.userUid !== userUid),
  )
}

interface ResultsProps {
  word: string
  /** The index of the chosen tab. */
  chosen: number | undefined
  onChoose(index: number): void
}

function Results({ word, chosen, onChoose }: ResultsProps) {
  const found = [useFound(word, fields[0]), useFound(word, fields[1])]
  const [fitting, setFitting] = useState(0)
  // Until the person chooses a tab, the first one with results is selected, once they have loaded.
  const first = found.findIndex(({ value }) => value?.length !== 0)
  if (found[first]?.value && first !== fitting) setFitting(first)
  const index = chosen ?? fitting
  const names = found[index]!.value?.slice(0, SAID).map(({ nickname }) => nickname)
  return (
    <>
      <TabLabels
        tabs={fields.map(({ label }) => ({ label: t(label) }))}
        index={index}
        onChoose={onChoose}
      />
      <PlatformText role="status" style={styles.said}>
        {names?.join(', ')}
      </PlatformText>
      <Loaded data={found[index]!}>
        {peers => (
          <FlatList
            data={peers}
            keyExtractor={peer => peer.userUid}
            renderItem={({ item }) => <FoundRow peer={item} fromWhere={fields[index]!.fromWhere} />}
            ListEmptyComponent={
              <Message text={t('PEER_SEARCH_SCREEN_EMPTY_VIEW_MESSAGE', { searchValue: word })} />
            }
            keyboardDismissMode={Platform.OS === 'web' ? 'none' : 'on-drag'}
            showsVerticalScrollIndicator={false}
          />
        )}
      </Loaded>
    </>
  )
}

export default function PeerSearchScreen() {
  const { top } = useSafeAreaInsets()
  const [word, setWord] = useState('')
  // Kept here, because the tabs disappear while the field is empty.
  const [chosen, setChosen] = useState<number>()
  const field = useRef<TextInput>(null)
  useEffect(() => {
    const subscription = Keyboard.addListener('keyboardWillShow', trackFocus)
    return () => subscription.remove()
  }, [])

  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <UnseenHeading text={translate(RouteName.PeerSearch)} />
      <View style={styles.bar}>
        <HeaderGoBackButton onPress={() => navigateTo(RouteName.PeerCuration)} />
        <View style={styles.area}>
          <SearchIcon width={20} height={20} fillColor={gray50} />
          <PlainTextInput
            inputRef={field}
            autoFocus
            autoCorrect={false}
            value={word}
            onChangeText={setWord}
            // Browsers do not report when the on-screen keyboard opens.
            onFocus={Platform.OS === 'web' ? trackFocus : undefined}
            maxLength={LONGEST_WORD}
            placeholder={t('PEER_SEARCH_SCREEN_TEXTINPUT_PLACEHOLDER')}
            returnKeyType="search"
            fontSize={14}
            customFontWeight={FontWeight.medium}
            style={styles.field}
          />
          {!!word && (
            <Touchable
              aria-label={t('PEER_SEARCH_SCREEN_CLEAR_LABEL')}
              hitSlop={10}
              onPress={() => {
                setWord('')
                // In a browser, this button has taken the focus and is about to disappear.
                field.current?.focus()
              }}
            >
              <RoundXFillIcon width={20} height={20} fillColor={gray40} />
            </Touchable>
          )}
        </View>
      </View>
      {word ? (
        <Results word={word} chosen={chosen} onChoose={setChosen} />
      ) : (
        <Message text={t('PEER_SEARCH_SCREEN_INIT_VIEW_MESSAGE')} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  bar: { flexDirection: 'row', alignItems: 'center', paddingVertical: 8, paddingRight: 20 },
  area: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 8,
    backgroundColor: gray5,
  },
  field: { flex: 1, minWidth: 0, paddingVertical: 12, outlineStyle: 'solid', outlineWidth: 0 },
  said: { position: 'absolute', opacity: 0 },
  message: { padding: 16 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingVertical: 10,
    paddingHorizontal: 20,
  },
  // Long nicknames shrink before the ids, which distinguish people.
  nickname: { flexShrink: 100, minWidth: 48, marginLeft: 4, fontSize: 15 },
  searchname: { flexShrink: 1 },
})
