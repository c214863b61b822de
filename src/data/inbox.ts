/** Messages to the user, the operators' notices and the devices that are pushed to. */
import type { Language } from '#/domain/language'
import { Notice } from '#/domain/people/notice'
import { Notification } from '#/domain/people/notifications'
import { PushToken } from '#/domain/people/push-token'
import type { UserProfile } from '#/domain/people/user-profile'
import { asDate } from '#/domain/record'
import { readRecords } from '#/domain/routines/record-lists'
import {
  addDoc,
  deleteDoc,
  getDocs,
  getDocsFromServer,
  limit,
  orderBy,
  query,
  setDoc,
  startAfter,
  where,
} from '#/platform/documents'
import type { Answer } from './answers'
import { reported } from './calls'
import { UserProfileRepository } from './profiles'
import { collectionAt, documentAt, find, list, notFound, type Read, writeAll } from './records'

const PAGE_LENGTH = 20

export interface NotificationPage {
  notifications: Notification[]
  /** The senders' profiles by account id; a sender may have left. */
  senders: Partial<Record<string, UserProfile>>
  /** Where the next page starts; null when there is none. */
  cursor: Date | null
}

export class NotificationRepository {
  private readonly profiles = new UserProfileRepository()

  /** The cloud shows it to its receiver once it has seen to whom it is from. */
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

  /** The newest visible messages. */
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
   * Anybody can send unreadable messages, so a page of nothing else is not the end. The first page
   * has no upper bound: a phone's clock may be behind the messages.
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
    const { docs } = await reported(label, getDocs(inbox))
    const notifications = readRecords(Notification, docs, label)
    const last = asDate(docs.at(-1)?.get('createdAt'))
    // A stored time is finer than a date: the cursor must move on all the same.
    const cursor = last && after ? new Date(Math.min(+last, +after - 1)) : last
    if (cursor && notifications.length === 0) return this.readPage(userUid, cursor)
    return { notifications, cursor }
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

export class PushTokenRepository {
  /** Registers the device for the token's user, also anew: it was somebody else's, or has travelled. */
  async findOrCreate(token: PushToken): Promise<PushToken> {
    const stored = await find('PushTokenRepository.getById', PushToken, this.document(token.token))
    const isSame = stored?.userUid === token.userUid && stored.timeZone === token.timeZone
    if (stored?.isActive && isSame) return stored
    await this.write('create', token)
    return token.copyWith({ id: token.token })
  }

  /** Whether a phone tells by itself where its person is. Fails without a network. */
  async hasPhone(userUid: string): Promise<boolean> {
    const devices = await this.listActive(userUid, getDocsFromServer)
    return devices.some(({ isPhone, timeZone }) => isPhone && timeZone)
  }

  async inactivate(token: string, userUid: string): Promise<void> {
    const devices = await this.listActive(userUid)
    const device = devices.find(candidate => candidate.token === token)
    if (device)
      await this.write('update', device.copyWith({ isActive: false, updatedAt: new Date() }))
  }

  delete({ token }: PushToken): Promise<void> {
    return reported('PushTokenRepository.delete', deleteDoc(this.document(token)))
  }

  private listActive(userUid: string, read?: Read): Promise<Answer<PushToken>> {
    const active = query(
      collectionAt('push_tokens'),
      where('userUid', '==', userUid),
      where('isActive', '==', true),
      orderBy('createdAt', 'desc'),
    )
    return list('PushTokenRepository.listByUserUid', PushToken, active, read)
  }

  private write(method: string, token: PushToken): Promise<void> {
    const write = setDoc(this.document(token.token), token.data(), { merge: true })
    return reported(`PushTokenRepository.${method}`, write)
  }

  private document(token: string) {
    return documentAt(`push_tokens/${token}`)
  }
}
