import { instant, plain, recordClass } from '#/domain/record'

/** A device that receives an account's push messages. Its id is the token. */
export class PushToken extends recordClass({
  readError: 'no_data',
  fields: {
    userUid: plain<string>(),
    token: plain<string>(),
    platform: plain<'ios' | 'aos'>(),
    service: plain<'fcm'>(),
    isActive: plain<boolean>(),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {}
