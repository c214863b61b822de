/*
 * Shows the page about a song: its story, a video with links for listening, the lyrics and a
 * closing card about the musicians. The texts come from `song` and the targets from `addresses`,
 * so the page needs no props. The video and the store buttons each disappear when their address is
 * missing, while the rest of the page stays as it is.
 */
import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { commonImages } from '#/assets/images'
import { addresses } from '#/features/discover/content/addresses'
import type { Picture } from '#/features/discover/content/routine-set'
import { song } from '#/features/discover/content/song'
import { SONG_TITLE } from '#/features/discover/content/song-title'
import { inBackground } from '#/platform/background'
import { openUrl } from '#/platform/links'
import { gray10, gray60, gray90, white } from '#/ui/colors'
import { EmbeddedVideo } from '#/ui/embedded-video'
import { fontFace } from '#/ui/font-face'
import { ArrowRightIcon } from '#/ui/icons'
import { Image } from '#/ui/image'
import { RichText } from '#/ui/rich-text'
import { Touchable } from '#/ui/touchable'
import { Headline6 } from '#/ui/typography'
import { Article, Band, BodyText, Section } from './article'

/** The text is always Korean, so it uses the Korean font. */
const bold = (part: ReactNode) => <Text style={styles.bold}>{part}</Text>

/**
 * The `!!` makes a missing or empty address yield `false`, which React skips. Without it, an empty
 * address would itself be returned as a string, and React Native accepts strings only inside text.
 */
const StoreButton = ({
  address,
  logo,
  label,
}: {
  address?: string
  logo: Picture
  label: string
}) =>
  !!address && (
    <Touchable role="link" onPress={() => inBackground(openUrl(address))} style={styles.store}>
      <Image source={logo} style={styles.logo} />
      <Headline6 color={gray90} style={styles.storeLabel}>
        {label}
      </Headline6>
      <ArrowRightIcon width={12} height={12} fillColor={gray60} />
    </Touchable>
  )

/**
 * The paragraphs are their own React keys, so two equal ones in `song.team` would clash. `Article`
 * shows this card in its grey closing area, where the white background sets it apart.
 */
const Musicians = () => (
  <View style={styles.card}>
    <Section heading={song.teamHeading}>
      {song.team.map(paragraph => (
        <BodyText key={paragraph}>{paragraph}</BodyText>
      ))}
      <Image source={commonImages.musicPromoDetail} contentFit="contain" style={styles.team} />
    </Section>
    <Section heading={song.singerHeading}>
      <BodyText>{song.singer}</BodyText>
      <Image source={commonImages.musicPromoSinger} contentFit="contain" style={styles.singer} />
    </Section>
  </View>
)

/**
 * Passes no `action`, so `Article` shows no button bar and adds the bottom inset below the
 * musicians' card instead.
 */
export const DayvantorMusicPromotionContent = () => (
  <Article
    title={SONG_TITLE}
    picture={commonImages.musicPromoDetailTop}
    isScrollTracked
    closing={<Musicians />}
  >
    <Section heading={song.project}>
      <BodyText>
        <RichText text={song.story} tags={{ bold }} />
      </BodyText>
    </Section>
    <Band />
    <Section heading={song.invitation}>
      {!!addresses.songVideo && (
        <EmbeddedVideo address={addresses.songVideo} title={song.credit} height={188} />
      )}
      <View style={styles.stores}>
        <StoreButton
          address={addresses.songAtVarneo}
          logo={commonImages.musicPromoVarneoLogo}
          label={song.listenAtVarneo}
        />
        <StoreButton
          address={addresses.songAtOstrel}
          logo={commonImages.musicPromoOstrelLogo}
          label={song.listenAtOstrel}
        />
      </View>
    </Section>
    <Section heading={song.credit}>
      <BodyText>{song.lyrics}</BodyText>
    </Section>
  </Article>
)

/**
 * `flex: 1` gives two store buttons equal widths, and lets one fill the row if the other is
 * missing. At a width of 300, the team picture is 300 × 700 / 375 = 560 high and the singer's is
 * 240. On wide screens `maxHeight` stops the growth, and `contain` on the images keeps the whole
 * picture visible.
 */
const styles = StyleSheet.create({
  bold: { ...fontFace('PretendardJP', 'Bold') },
  stores: { flexDirection: 'row', gap: 8 },
  store: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    padding: 10,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: gray10,
  },
  logo: { width: 24, height: 24 },
  storeLabel: { flex: 1 },
  card: {
    marginTop: 28,
    marginHorizontal: 20,
    paddingBottom: 21,
    borderRadius: 12,
    backgroundColor: white,
  },
  // Uses the pictures' proportions, because a fixed height would leave gaps on narrow screens.
  team: { width: '100%', maxHeight: 700, aspectRatio: 375 / 700 },
  singer: { width: '100%', maxHeight: 300, aspectRatio: 375 / 300 },
})
