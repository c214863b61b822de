import type { PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'
import { t } from '#/localization/translation'
import { copyText } from '#/platform/clipboard'
import { notify } from '#/services/modality'
import { gray20, gray50, gray60, gray100, routineGreen60 } from '#/ui/colors'
import { inSingular, RichText } from '#/ui/rich-text'
import { Touchable } from '#/ui/touchable'
import { Headline3, Paragraph2, Text } from '#/ui/typography'
import { Introduction } from './introduction'
import { ProfileImage } from './profile-image'
import { ProfileLinks, type ProfileUrls } from './profile-links'

interface ProfileCardProps {
  uri?: string | null
  nickname: string
  searchname: string
  createdAt?: Date | null
  /** The emoji of the user's highest badge of each kind. */
  badges: { routineBadges?: string | null; retrospectBadges?: string | null }
  dayCount: number
  introduction: string
  profileSize?: number
  compact?: boolean
  /** True for another user's card. */
  readonly?: boolean
  urls: ProfileUrls
  onPressInstagramUrl?(): void
  onPressExternalUrl?(): void
  onPressBadge?(): void
}

interface BadgeEntryProps {
  category: string
  badge?: string | null
  onPress?(): void
}

const BadgeEntry = ({ category, badge, onPress }: BadgeEntryProps) => (
  <Touchable disabled={!onPress} onPress={onPress} style={styles.badge}>
    <Paragraph2 color={gray100}>{category}</Paragraph2>
    <Paragraph2 color={gray60}>{badge ?? t('PROFILE_INFORMATION_EMTPY_BADGE')}</Paragraph2>
  </Touchable>
)

/** Each fact has a divider before it. The first divider in a row is clipped. */
const Fact = ({ children }: PropsWithChildren) => (
  <View style={styles.fact}>
    <View style={styles.divider} />
    {children}
  </View>
)

async function copySearchName(searchname: string): Promise<void> {
  await copyText(searchname)
  notify({ icon: null, text: t('PROFILE_INFORMATION_COPY_DEVICE_INFO_TOAST_MESSAGE') })
}

export function ProfileCard({
  uri,
  nickname,
  searchname,
  createdAt,
  badges,
  dayCount,
  introduction,
  profileSize = 65,
  compact = false,
  readonly = false,
  urls,
  onPressInstagramUrl,
  onPressExternalUrl,
  onPressBadge,
}: ProfileCardProps) {
  return (
    <View style={[styles.card, compact && styles.compact]}>
      <ProfileImage uri={uri} nickname={nickname} createdAt={createdAt} width={profileSize} />
      <View style={styles.texts}>
        <Headline3 selectable fontWeight="600" color={gray100} numberOfLines={2}>
          {nickname}
        </Headline3>
        <Touchable
          onLongPress={() => copySearchName(searchname)}
          // For screen readers, which offer no long press.
          onPress={() => copySearchName(searchname)}
          style={styles.searchname}
        >
          <Paragraph2 fontWeight="400" color={gray50} numberOfLines={1}>
            {`@${searchname}`}
          </Paragraph2>
        </Touchable>
        {!compact && (
          <View style={styles.row}>
            <View style={styles.facts}>
              <Fact>
                <BadgeEntry
                  category={t('PROFILE_BADGE_CATEGORY_ROUTINE')}
                  badge={badges.routineBadges}
                  onPress={onPressBadge}
                />
              </Fact>
              <Fact>
                <BadgeEntry
                  category={t('PROFILE_BADGE_CATEGORY_RETROSPECT')}
                  badge={badges.retrospectBadges}
                  onPress={onPressBadge}
                />
              </Fact>
              <Fact>
                <Paragraph2 color={gray100}>
                  <RichText
                    text={inSingular(t('PROFILE_CARD_DAY_COUNT_MESSAGE', { n: dayCount }))}
                    tags={{
                      green: part => (
                        <Text fontWeight="600" style={{ color: routineGreen60 }}>
                          {part}
                        </Text>
                      ),
                    }}
                  />
                </Paragraph2>
              </Fact>
            </View>
          </View>
        )}
      </View>
      <View style={styles.about}>
        {/* The key collapses the introduction when the card shows another user. */}
        <Introduction key={nickname} text={introduction} />
        <ProfileLinks
          urls={urls}
          readonly={readonly}
          onPressInstagramUrl={onPressInstagramUrl}
          onPressExternalUrl={onPressExternalUrl}
        />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 12 },
  compact: { alignItems: 'center' },
  texts: { flex: 1, minWidth: 180 },
  searchname: { alignSelf: 'flex-start', maxWidth: '100%' },
  row: { marginTop: 8, overflow: 'hidden' },
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8, marginLeft: -9 },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  badge: { flexDirection: 'row', gap: 4 },
  divider: { width: 1, height: 12, backgroundColor: gray20 },
  about: { width: '100%' },
})
