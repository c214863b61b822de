import { core } from '#/data/core'
import { CLOSED_NOTICE_KEY, Notice } from '#/domain/people/notice'
import { device } from '#/platform/device'
import { kvStorage } from '#/platform/storage'

const KEPT_BANNER = 'keptNoticeBanner'
const DAY = 86_400_000

interface Reader {
  language: Notice['language']
  /** When the account was created, in epoch milliseconds. */
  createdAt: number | undefined
}

/** Accounts younger than a day see no notices. */
const isNewcomer = ({ createdAt = Date.now() }: Reader): boolean => Date.now() - createdAt < DAY

const isMeantFor = (notice: Notice, { language, createdAt = Date.now() }: Reader): boolean =>
  notice.language === language &&
  notice.id !== kvStorage.getString(CLOSED_NOTICE_KEY) &&
  (!notice.untilSignUpDate || createdAt < notice.untilSignUpDate.getTime())

/** Returns null if the person has closed the latest notice or is not its target. */
export async function findNotice(reader: Reader): Promise<Notice | null> {
  if (isNewcomer(reader)) return null
  const notice = await core.notice.getLatest(device.system, reader.language)
  if (notice?.type === 'banner') kvStorage.set(KEPT_BANNER, notice.serialize())
  else kvStorage.delete(KEPT_BANNER)
  return notice && isMeantFor(notice, reader) ? notice : null
}

/** Returns the cached banner of the last start, so that it shows from the first frame. */
export function readKeptBanner(reader: Reader): Notice | null {
  const text = kvStorage.getString(KEPT_BANNER)
  if (!text || isNewcomer(reader)) return null
  try {
    const notice = Notice.deserialize(text)
    return notice.expiresAt > new Date() && isMeantFor(notice, reader) ? notice : null
  } catch {
    // `findNotice` loads it again.
    return null
  }
}

export const markNoticeRead = ({ id }: Notice): void => kvStorage.set(CLOSED_NOTICE_KEY, id)
