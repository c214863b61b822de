import type { Language } from '#/domain/language'
import { instant, optionalInstant, plain, recordClass } from '#/domain/record'

export type NoticeType = 'banner' | 'modal'

/** Where the phone keeps the id of the last notice that was closed on it. */
export const CLOSED_NOTICE_KEY = 'latestReadNoticeId'

/** An announcement of the operators, which the home screen shows once. */
export class Notice extends recordClass({
  readError: 'no_data',
  fields: {
    shortTitle: plain<string>(),
    longTitle: plain<string>(),
    link: plain<string | undefined>(),
    expiresAt: instant(),
    createdAt: instant(),
    updatedAt: instant(),
    type: plain<NoticeType>(stored => (stored as NoticeType) || 'banner'),
    imageUrl: plain<string | undefined>(),
    platform: plain<('ios' | 'android')[]>(),
    language: plain<Language>(),
    /** Only accounts made before this moment see the notice. */
    untilSignUpDate: optionalInstant(),
  },
}) {}
