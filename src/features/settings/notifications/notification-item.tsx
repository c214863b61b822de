import { formatDistanceToNowStrict } from 'date-fns/formatDistanceToNowStrict'
import { StyleSheet, View } from 'react-native'
import { NotificationType } from '#/domain/people/notifications'
import { Mascot } from '#/features/settings/parts'
import { dateLocale, t } from '#/localization/translation'
import { gray60, gray70, oliveGreen100, routineGreen5, routineGreen60 } from '#/ui/colors'
import { ProfileImage } from '#/ui/profile'
import { Touchable } from '#/ui/touchable'
import { Paragraph2, Paragraph3, Paragraph5, Text } from '#/ui/typography'
import type { InboxEntry } from './use-notification'

const PICTURE_SIZE = 58

/** The title line: what stands in bold, and what follows it. */
function splitTitle({ notification: { type, title }, sender }: InboxEntry): [string, string?] {
  if (type === NotificationType.Tip) return [title ?? '']
  if (!sender) return [t('COMMON_DAYVANTOR')]
  const { nickname } = sender
  if (!title) return [nickname]
  return title.includes(nickname) ? [nickname, title.replace(nickname, '')] : ['', title]
}

export function NotificationItem({ entry, onPress }: { entry: InboxEntry; onPress(): void }) {
  const { notification, sender } = entry
  const { isRead, content, createdAt } = notification
  const [bold, rest] = splitTitle(entry)
  return (
    <Touchable activeOpacity={1} onPress={onPress} style={[styles.row, !isRead && styles.unread]}>
      {sender ? (
        <ProfileImage
          width={PICTURE_SIZE}
          uri={sender.profileImage}
          nickname={sender.nickname}
          createdAt={sender.createdAt}
        />
      ) : (
        <Mascot picture="pelkoDefaultModalIcon2x" width={PICTURE_SIZE} />
      )}
      <View style={styles.texts}>
        <Paragraph2 color={oliveGreen100} numberOfLines={3}>
          <Text fontWeight="bold">{bold}</Text>
          {rest}
        </Paragraph2>
        <Paragraph3 color={gray70} numberOfLines={12}>
          {content}
        </Paragraph3>
        <Paragraph5 color={isRead ? gray60 : routineGreen60}>
          {formatDistanceToNowStrict(createdAt, { locale: dateLocale.current, addSuffix: true })}
        </Paragraph5>
      </View>
      {!isRead && (
        <View role="img" aria-label={t('NOTIFICATION_UNREAD_LABEL')} style={styles.dot} />
      )}
    </Touchable>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    paddingHorizontal: 20,
  },
  unread: { backgroundColor: routineGreen5 },
  texts: { flex: 1, gap: 2 },
  dot: {
    width: 11,
    height: 11,
    alignSelf: 'flex-start',
    marginTop: 5,
    borderRadius: 6,
    backgroundColor: '#e74c3c',
  },
})
