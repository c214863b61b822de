import { StyleSheet, View } from 'react-native'
import { gray20, gray80, routineGreen60, white } from '#/ui/colors'
import { Paragraph4, Text } from '#/ui/typography'
import { ProfileImage } from './profile-image'

interface MobileUserInfoAvatarProps {
  uri?: string | null
  nickname?: string | null
  userCreatedAt: Date
  badges: string[]
  /** The viewer follows this user. */
  isHighlight?: boolean
  isMyAvatar?: boolean
  isTranslucent?: boolean
  isUserActive?: boolean
}

/** An avatar in the row of other users. The caller makes it pressable. */
export const MobileUserInfoAvatar = ({
  uri,
  nickname,
  userCreatedAt,
  badges,
  isHighlight = false,
  isMyAvatar = false,
  isTranslucent = false,
  isUserActive = false,
}: MobileUserInfoAvatarProps) => (
  <View style={styles.avatar}>
    <View aria-hidden style={[styles.ring, isHighlight && styles.highlight]}>
      <ProfileImage
        uri={uri}
        width={48}
        nickname={nickname ?? ''}
        createdAt={userCreatedAt}
        style={isTranslucent && styles.translucent}
      />
      {isUserActive && !isMyAvatar && <View style={styles.online} />}
      {badges.length > 0 && (
        <View style={styles.badges}>
          <Text style={styles.badge}>{badges.join('')}</Text>
        </View>
      )}
    </View>
    <Paragraph4 color={gray80} fontWeight={isMyAvatar ? '600' : '400'} numberOfLines={1}>
      {nickname}
    </Paragraph4>
  </View>
)

const styles = StyleSheet.create({
  avatar: { width: 64, alignItems: 'center', gap: 5 },
  ring: { padding: 2, borderWidth: 2, borderRadius: 28, borderColor: 'transparent' },
  highlight: { borderColor: routineGreen60 },
  translucent: { opacity: 0.5 },
  online: {
    position: 'absolute',
    top: 2,
    right: 2,
    width: 12,
    height: 12,
    borderRadius: 6,
    borderWidth: 2,
    borderColor: white,
    backgroundColor: routineGreen60,
  },
  badges: {
    position: 'absolute',
    bottom: -5,
    alignSelf: 'center',
    paddingHorizontal: 4,
    borderWidth: 1,
    borderRadius: 9,
    borderColor: gray20,
    backgroundColor: white,
  },
  badge: { fontSize: 10, lineHeight: 14 },
})
