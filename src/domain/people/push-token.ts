import { instant, plain, recordClass, withDefault } from '#/domain/record'
import { asTextOrNull } from '#/domain/typed-fields'

/** A device that receives an account's push messages. Its id is the token. */
export class PushToken extends recordClass({
  readError: 'no_data',
  fields: {
    userUid: plain<string>(),
    token: plain<string>(),
    platform: plain<'ios' | 'aos'>(),
    service: plain<'fcm'>(),
    isActive: plain<boolean>(),
    /** The device's time zone, such as "Asia/Seoul". Older versions of the app omit it. */
    timeZone: withDefault<string | null>(null, asTextOrNull),
    /** Reminders follow the clock of a phone, because people carry it with them. */
    isPhone: withDefault<boolean>(false),
    /** When its session started, in seconds since 1970. The token ends with the session. */
    signedInAt: withDefault<number | null>(null),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {}
