import type { Language } from '#/domain/language'
import { instant, optionalInstant, plain, recordClass } from '#/domain/record'

export type NoticeType = 'banner' | 'modal'

/** The storage key for the id of the last notice that was closed on this device. */
export const CLOSED_NOTICE_KEY = 'latestReadNoticeId'

/** An announcement by the operators, shown once on the home screen. */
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
    /** Only accounts that were created before this time see the notice. */
    untilSignUpDate: optionalInstant(),
  },
}) {}
