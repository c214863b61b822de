/*
 * Draws an inbox entry as a pressable row with a picture, a partly bold title, the content, the
 * age and a mark for unread messages. The title is first cut into up to three texts, so that the
 * sender's name can be bold inside a translated sentence. The picture depends on the sender's id
 * in the notification and not on the loaded profile: a deleted account still gets a profile image,
 * without data, and only messages with no sender id show the mascot.
 */
import { formatDistanceToNowStrict } from 'date-fns/formatDistanceToNowStrict'
import { StyleSheet, View } from 'react-native'
import { findName } from '#/domain/people/name-in-title'
import { NotificationType } from '#/domain/people/notifications'
import { Mascot } from '#/features/settings/parts'
import { dateLocale, t } from '#/localization/translation'
import { gray60, gray70, oliveGreen100, routineGreen5, routineGreen60 } from '#/ui/colors'
import { Dot } from '#/ui/dot'
import { ProfileImage } from '#/ui/profile'
import { Touchable } from '#/ui/touchable'
import { Paragraph2, Paragraph3, Paragraph5, Text } from '#/ui/typography'
import type { InboxEntry } from './use-notification'

const PICTURE_SIZE = 58

/** Splits the title into the text before the bold part, the bold part and the text after it. */
function splitTitle({ notification: { type, title, from }, sender }: InboxEntry): string[] {
  // A tip is bold as a whole, and no name is searched for in it.
  if (type === NotificationType.Tip) return ['', title ?? '']
  // A message from a deleted account must not look like one from the app.
  if (!sender) return ['', (from && title) || t('COMMON_DAYVANTOR')]
  const { nickname } = sender
  // Without a title, the name alone has to tell who the message is from.
  if (!title) return ['', nickname]
  const start = findName(title, nickname)
  // If the name does not occur, the whole title becomes the first part. The other two are then
  // undefined, which React renders as nothing, so no part is bold.
  if (start < 0) return [title]
  // For the title "Hi Mia, hello" and the name "Mia" found at 3, the end is 6 and the parts are
  // "Hi ", "Mia" and ", hello". The spaces stay in the outer parts, so the three join up to the
  // original title.
  const end = start + nickname.length
  return [title.slice(0, start), nickname, title.slice(end)]
}

export function NotificationItem({ entry, onPress }: { entry: InboxEntry; onPress(): void }) {
  const { notification, sender } = entry
  const { type, from, isRead, content, createdAt } = notification
  const [before, bold, after] = splitTitle(entry)
  // On a device whose clock is slow, the message would be in the future.
  const writtenAt = Math.min(+createdAt, Date.now())
  // A survey opens a web page, so it is announced as a link, and the other types as buttons.
  return (
    <Touchable
      role={type === NotificationType.Survey ? 'link' : 'button'}
      activeOpacity={1}
      onPress={onPress}
      style={[styles.row, !isRead && styles.unread]}
    >
      {from ? (
        <ProfileImage
          width={PICTURE_SIZE}
          uri={sender?.profileImage}
          nickname={sender?.nickname}
          createdAt={sender?.createdAt}
        />
      ) : (
        <Mascot picture="pelkoDefaultModalIcon2x" width={PICTURE_SIZE} />
      )}
      <View style={styles.texts}>
        <Paragraph2 color={oliveGreen100} numberOfLines={3}>
          {before}
          <Text fontWeight="bold">{bold}</Text>
          {after}
        </Paragraph2>
        <Paragraph3 color={gray70} numberOfLines={12}>
          {content}
        </Paragraph3>
        <Paragraph5 color={isRead ? gray60 : routineGreen60}>
          {formatDistanceToNowStrict(writtenAt, { locale: dateLocale.current, addSuffix: true })}
        </Paragraph5>
      </View>
      {!isRead && (
        <Dot
          role="img"
          aria-label={t('NOTIFICATION_UNREAD_LABEL')}
          size={11}
          color="#e74c3c"
          style={styles.dot}
        />
      )}
    </Touchable>
  )
}

/**
 * The texts take the width left over by the picture and the dot, which lets long titles wrap
 * inside the row.
 */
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
  dot: { alignSelf: 'flex-start', marginTop: 5 },
})
