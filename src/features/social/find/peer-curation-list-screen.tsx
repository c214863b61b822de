/*
 * Shows one list of people, chosen by the route's variant. Friend suggestions come from
 * `useFollowingSuggestion` and can be removed or searched again, while the other variants load
 * pages through `getCuratedList` and `usePages`. Both pass their people through `listFor` for the
 * viewer and draw them as `PeerRow` items in a `PagedList`.
 */
import { useAtomValue } from 'jotai'
import { StyleSheet, View } from 'react-native'
import { listFor } from '#/domain/people/peer-lists'
import type { UserProfile } from '#/domain/people/user-profile'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import type { ScreenProps } from '#/services/navigation'
import { PeerCurationListVariant } from '#/services/route-params'
import type { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { black, gray80, oliveGreen100 } from '#/ui/colors'
import { PelkoDefaultIcon, XIcon } from '#/ui/icons'
import { RestartIcon } from '#/ui/icons/later'
import { BusyOverlay } from '#/ui/screen/busy-overlay'
import { HeaderButton, useHeaderButtons } from '#/ui/screen/header-buttons'
import { PagedList } from '#/ui/screen/paged-list'
import { usePages } from '#/ui/screen/use-pages'
import { Touchable } from '#/ui/touchable'
import { Headline4 } from '#/ui/typography'
import { getCuratedList, type ListedPeer } from './curated-lists'
import { PeerRow } from './peer-row'
import { askToReadContactsAgain } from './suggestion-modals'
import { useFollowingSuggestion } from './use-following-suggestion'

const PAGE_LENGTH = 20

interface ListProps {
  title: string
  variant: PeerCurationListVariant
  viewer: UserProfile
}

const keyOf = ({ userUid }: ListedPeer) => userUid

/**
 * Closes a curated list and also stands in for one that loaded without finding people.
 */
const End = () => (
  <View style={styles.end}>
    <PelkoDefaultIcon width={24} height={24} />
    <Headline4 color={oliveGreen100} style={styles.endText}>
      {t('PEER_CURATION_LIST_SCREEN_FOOTER_MESSAGE')}
    </Headline4>
  </View>
)

function CuratedList({ title, variant, viewer }: ListProps) {
  const { key, load } = getCuratedList(variant, viewer, useAtomValue(languageAtom))
  const pages = usePages(key, async (cursor?: string) => {
    // Without a `load` the result is an empty page with no cursor, so there is nothing further to
    // request. Otherwise the cloud's cursor is handed on for the next page of 20.
    const page = await load?.({ cursor, limit: PAGE_LENGTH })
    return { items: page?.users ?? [], cursor: page?.cursor }
  })
  useHeaderButtons({ title })
  // `listFor` runs while rendering and not in the loader, so a changed viewer applies to pages
  // that are already loaded. The closing message for an empty list appears only if the list could
  // be loaded at all.
  return (
    <PagedList
      data={{ ...pages, value: pages.value && listFor(viewer, pages.value) }}
      keyOf={keyOf}
      renderItem={peer => <PeerRow peer={peer} variant={variant} />}
      empty={load && <End />}
      end={<End />}
    />
  )
}

/**
 * The header button asks before it searches the contacts again, and the overlay covers the list
 * while suggestions load. Only `value` is replaced in the data, so the other fields of
 * `suggestions` reach the list unchanged.
 */
function FriendList({ title, variant, viewer }: ListProps) {
  const { suggestions, isLoadingSuggestions, searchContacts, removeSuggestion } =
    useFollowingSuggestion(viewer.userUid)
  useHeaderButtons({
    title,
    right: (
      <HeaderButton
        label={t('PEER_CURATION_CARD_LIST_SYNC_CONTACTS_AND_SEARCH_FRIENDS')}
        icon={<RestartIcon width={24} height={24} fillColor={gray80} />}
        onPress={() => askToReadContactsAgain(searchContacts)}
      />
    ),
  })
  return (
    <>
      <PagedList
        data={{ ...suggestions, value: suggestions.value && listFor(viewer, suggestions.value) }}
        keyOf={keyOf}
        empty={t('PEER_CURATION_CARD_LIST_EMPTY_TITLE_BY_TYPE3')}
        renderItem={peer => (
          <PeerRow
            peer={peer}
            variant={variant}
            action={
              <Touchable
                aria-label={t('PEER_CURATION_LIST_SCREEN_REMOVE_LABEL', {
                  nickname: peer.nickname,
                })}
                onPress={() => removeSuggestion(peer.userUid)}
                style={styles.remove}
              >
                <XIcon width={17} height={17} fillColor={black} />
              </Touchable>
            }
          />
        )}
      />
      <BusyOverlay isBusy={isLoadingSuggestions} />
    </>
  )
}

/** The complete list of one section of the Social tab. */
export default function PeerCurationListScreen({ route }: ScreenProps<RouteName.PeerCurationList>) {
  const viewer = useAppSelector(({ user }) => user.profile)
  // The two lists are separate components because they call different hooks; switching the variant
  // mounts the other one. Nothing is drawn without a profile, so both can rely on a viewer.
  const List = route.params.variant === PeerCurationListVariant.Friend ? FriendList : CuratedList
  return viewer && <List {...route.params} viewer={viewer} />
}

/**
 * The padding of `remove` enlarges the touch area around the 17-point icon to 45 points across (8
 * + 17 + 20) and 57 down (20 + 17 + 20).
 */
const styles = StyleSheet.create({
  end: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 30,
  },
  endText: { flexShrink: 1 },
  remove: { padding: 20, paddingLeft: 8 },
})
