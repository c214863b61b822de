/*
 * Draws one person of a list, with at most three categories. Pressing the person goes through
 * `openListedPeer`, which opens their page and reports the press.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { getBadgesArray } from '#/domain/lights/badge-levels'
import { onOneLine } from '#/domain/texts'
import type { PeerCurationListVariant } from '#/services/route-params'
import { gray10, gray60, gray90 } from '#/ui/colors'
import { Badges, ProfileImage } from '#/ui/profile'
import { Touchable } from '#/ui/touchable'
import { Headline4, Paragraph2 } from '#/ui/typography'
import { CategoryChips } from './category-chips'
import { type ListedPeer, openListedPeer } from './curated-lists'

interface PeerRowProps {
  peer: ListedPeer
  /**
   * Serves only the analytics report and does not change how the row looks.
   */
  variant: PeerCurationListVariant
  /** A button at the end of the row. */
  action?: ReactNode
}

/**
 * `action` stands beside the touchable person and not inside it, so pressing the button does not
 * also open the page. The double negation turns an empty introduction into false, because React
 * Native cannot draw a bare string outside a text element.
 */
export const PeerRow = ({ peer, variant, action }: PeerRowProps) => (
  <View style={styles.row}>
    <Touchable onPress={() => openListedPeer(peer, variant)} style={styles.person}>
      <ProfileImage
        width={48}
        uri={peer.profileImage}
        nickname={peer.nickname}
        createdAt={peer.createdAt}
      />
      <View style={styles.texts}>
        <View style={styles.name}>
          <Headline4 color={gray90} numberOfLines={1} style={styles.nickname}>
            {peer.nickname}
          </Headline4>
          <Badges badges={getBadgesArray(peer)} flexDirection="row" padding={2} />
        </View>
        {!!peer.introduction && (
          <Paragraph2 color={gray60} numberOfLines={1}>
            {onOneLine(peer.introduction)}
          </Paragraph2>
        )}
        <CategoryChips categories={peer.routineCategories} most={3} />
      </View>
    </Touchable>
    {action}
  </View>
)

/**
 * `person` takes the width that the action leaves. Within it a long nickname shrinks, so the
 * badges keep their place.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    borderBottomWidth: 1,
    borderColor: gray10,
  },
  person: { flex: 1, flexDirection: 'row', gap: 12, paddingVertical: 16, paddingHorizontal: 20 },
  texts: { flex: 1, gap: 4 },
  name: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  nickname: { flexShrink: 1 },
})
