/** Messages to the user, and the operators' notices. */
import type { Language } from '#/domain/language'
import { Notice } from '#/domain/people/notice'
import { Notification } from '#/domain/people/notifications'
import type { UserProfile } from '#/domain/people/user-profile'
import { asDate } from '#/domain/record'
import { readRecords } from '#/domain/routines/record-lists'
import { addDoc, getDocs, limit, orderBy, query, startAfter, where } from '#/platform/documents'
import { listBlocked } from './blocks'
import { reported } from './calls'
import { UserProfileRepository } from './profiles'
import { collectionAt, documentAt, find, list, notFound, writeAll } from './records'

const PAGE_LENGTH = 20

export interface NotificationPage {
  notifications: Notification[]
  /** By account id. Deleted accounts are missing. */
  senders: Partial<Record<string, UserProfile>>
  /** Where the next page starts; null when there is none. */
  cursor: Date | null
  isConfirmed: boolean
}

export class NotificationRepository {
  private readonly profiles = new UserProfileRepository()

  /** The cloud checks the sender before it makes the message visible. */
  async create(notification: Notification): Promise<Notification> {
    const hidden = notification.copyWith({ visible: false })
    const added = addDoc(collectionAt('notifications'), hidden.data())
    const { id } = await reported('NotificationRepository.create', added)
    return notification.copyWith({ id })
  }

  async getById(id: string): Promise<Notification> {
    const stored = documentAt(`notifications/${id}`)
    const notification = await find('NotificationRepository.getById', Notification, stored)
    return notification ?? notFound(`notification with id ${id}`)
  }

  async listLatest(userUid: string): Promise<Notification[]> {
    return (await this.readPage(userUid)).notifications
  }

  async getNotifications(userUid: string, cursor?: Date): Promise<NotificationPage> {
    const page = await this.readPage(userUid, cursor)
    const senderUids = new Set(page.notifications.flatMap(({ from }) => from || []))
    const profiles = await this.profiles.getByIds([...senderUids])
    const senders = Object.fromEntries(profiles.map(profile => [profile.userUid, profile]))
    return { ...page, senders }
  }

  /**
   * Skips pages that only contain unreadable messages or messages from blocked people. The first
   * page has no upper time limit, because the clock of the device may be slow.
   */
  private async readPage(
    userUid: string,
    after?: Date,
  ): Promise<Omit<NotificationPage, 'senders'>> {
    const label = 'NotificationRepository.listByUserUid'
    const inbox = query(
      collectionAt('notifications'),
      where('to', '==', userUid),
      where('visible', '==', true),
      orderBy('createdAt', 'desc'),
      ...(after ? [startAfter(after)] : []),
      limit(PAGE_LENGTH),
    )
    const [{ docs, metadata }, blocked] = await Promise.all([
      reported(label, getDocs(inbox)),
      listBlocked(userUid),
    ])
    const notifications = readRecords(Notification, docs, label).filter(
      ({ from }) => !from || !blocked.includes(from),
    )
    const last = asDate(docs.at(-1)?.get('createdAt'))
    // Stored times are more precise than `Date`. Rounding must not stop the cursor.
    const cursor = last && after ? new Date(Math.min(+last, +after - 1)) : last
    if (cursor && notifications.length === 0) return this.readPage(userUid, cursor)
    return { notifications, cursor, isConfirmed: !metadata.fromCache }
  }

  markRead(notifications: Notification[]): Promise<void> {
    return writeAll('NotificationRepository.bulkSet', notifications, (batch, { id }) =>
      batch.update(documentAt(`notifications/${id}`), { isRead: true }),
    )
  }
}

export class NoticeRepository {
  /** The newest notice, unless it has expired. */
  async getLatest(platform: 'ios' | 'android', language: Language): Promise<Notice | null> {
    const newest = query(
      collectionAt('notices'),
      where('platform', 'array-contains', platform),
      where('language', '==', language),
      orderBy('createdAt', 'desc'),
      limit(1),
    )
    const [notice] = await list('NoticeRepository.getLatest', Notice, newest)
    return notice && notice.expiresAt >= new Date() ? notice : null
  }

  async getById(id: string): Promise<Notice> {
    const notice = await find('NoticeRepository.getById', Notice, documentAt(`notices/${id}`))
    return notice ?? notFound(`notice with id ${id}`)
  }
}
