/*
 * Renders one titled section with a horizontal row of people. The loaded list is filtered once,
 * and the filtered result decides on the cards, the empty state and the buttons for the complete
 * list. `Loaded` stands between the data and the cards: it gets the placeholder and a function
 * that draws the cards.
 */
import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { listFor } from '#/domain/people/peer-lists'
import type { UserProfile } from '#/domain/people/user-profile'
import type { ListedPeer } from '#/features/social/find/curated-lists'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { PeerCurationListVariant } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { gray60, gray90 } from '#/ui/colors'
import { ArrowRightIcon, PelkoDefaultIcon } from '#/ui/icons'
import { Loaded } from '#/ui/screen/loaded'
import { MascotPage } from '#/ui/screen/mascot-page'
import type { Load } from '#/ui/screen/use-load'
import { Skeleton } from '#/ui/skeleton'
import { Touchable } from '#/ui/touchable'
import { Headline3, Paragraph2 } from '#/ui/typography'
import { CARD, cardStyles, PeerCard } from './peer-card'

const { Followers, Job, Age, Friend } = PeerCurationListVariant

/**
 * Each entry is a pair of title and empty text, read by position in `PeerSection`. `as const`
 * keeps the literal keys for `t`, instead of widening them to strings.
 */
const texts = {
  [Followers]: [
    'USE_PEER_CURATION_LIST_TITLE_BY_TYPE_FOLLOWERS',
    'PEER_CURATION_CARD_LIST_EMPTY_TITLE_BY_TYPE4',
  ],
  [Job]: [
    'USE_PEER_CURATION_LIST_TITLE_BY_TYPE_JOB',
    'PEER_CURATION_CARD_LIST_EMPTY_TITLE_BY_TYPE1',
  ],
  [Age]: [
    'USE_PEER_CURATION_LIST_TITLE_BY_TYPE_AGE',
    'PEER_CURATION_CARD_LIST_EMPTY_TITLE_BY_TYPE2',
  ],
  [Friend]: [
    'USE_PEER_CURATION_LIST_TITLE_BY_TYPE_FRIEND',
    'PEER_CURATION_CARD_LIST_EMPTY_TITLE_BY_TYPE3',
  ],
} as const

/** If there are more people, a button opens the complete list. */
const FEW_CARDS = 8

/**
 * Uses the card's measures and the same row style as the real cards, so the section roughly keeps
 * its shape while loading. Three cards need 3 * 156 + 2 * 8 + 2 * 20 = 524 units; what does not
 * fit is clipped.
 */
const Placeholder = () => (
  <View style={[styles.cards, styles.placeholder]}>
    {[1, 2, 3].map(key => (
      <Skeleton key={key} {...CARD} style={styles.skeleton} />
    ))}
  </View>
)

interface PeerSectionProps {
  variant: PeerCurationListVariant
  viewer: UserProfile
  data: Load<readonly ListedPeer[]>
  /** Shown if there are no people, with a way to find some. */
  prompt?: ReactNode
}

/** Leaves out the viewer and the people whom they have blocked. */
export function PeerSection({ variant, viewer, data, prompt }: PeerSectionProps) {
  const [titleKey, emptyKey] = texts[variant]
  const title = t(titleKey)
  // Before a value has arrived this works on an empty list, so `hasMore` starts as false.
  const peers = listFor(viewer, data.value ?? [])
  // Counted after filtering: if 10 people arrive and 2 are left out, 8 remain and this is false;
  // with 9 it is true.
  const hasMore = peers.length > FEW_CARDS

  // Shared by the button in the header and the tile after the cards. The title goes along already
  // translated.
  function openAll(): void {
    navigateTo(RouteName.PeerCurationList, { title, variant })
    trackEvent({ eventName: EventNames.press_peer_curation_all_view, data: { variant } })
  }

  // A function, so that the cards are built only when `Loaded` asks for them.
  const renderCards = () =>
    peers.length === 0 ? (
      <MascotPage mascot={<PelkoDefaultIcon width={38} height={38} />}>
        <Paragraph2 color={gray60} textAlign="center">
          {t(emptyKey)}
        </Paragraph2>
      </MascotPage>
    ) : (
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.cards}
      >
        {peers.map(peer => (
          <PeerCard key={peer.userUid} peer={peer} variant={variant} />
        ))}
        {hasMore && (
          <Touchable onPress={openAll} style={[cardStyles.card, styles.more]}>
            <ArrowRightIcon width={35} height={35} fillColor={gray60} />
            <Paragraph2 color={gray60}>
              {t('PEER_CURATION_CARD_LIST_VIEW_MORE_BUTTON_LABEL')}
            </Paragraph2>
          </Touchable>
        )}
      </ScrollView>
    )

  // The friend section keeps its header button even with few or no people.
  return (
    <View role="region" aria-label={title} style={styles.section}>
      <View style={styles.header}>
        <Headline3 role="heading" color={gray90} style={styles.title}>
          {title}
        </Headline3>
        {(hasMore || variant === Friend) && (
          <Touchable hitSlop={10} onPress={openAll}>
            <Paragraph2 color={gray60}>
              {t('PEER_CURATION_SCREEN_ALL_VIEW_BUTTON_LABEL')}
            </Paragraph2>
          </Touchable>
        )}
      </View>
      {prompt && peers.length === 0 ? (
        prompt
      ) : (
        <Loaded data={data} placeholder={<Placeholder />}>
          {renderCards}
        </Loaded>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  section: { gap: 12, paddingVertical: 20 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 20 },
  title: { flex: 1 },
  cards: { flexDirection: 'row', gap: 8, paddingHorizontal: 20 },
  placeholder: { overflow: 'hidden' },
  skeleton: { borderRadius: 12, overflow: 'hidden' },
  more: { alignItems: 'center', justifyContent: 'center' },
})
