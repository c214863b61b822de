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
    /** Where the device is, such as "Asia/Seoul"; older versions of the app do not tell. */
    timeZone: withDefault<string | null>(null, asTextOrNull),
    /** Their person carries it, unlike a tablet or a browser: reminders ring by its clock. */
    isPhone: withDefault<boolean>(false),
    /** When the session began that it belongs to, in seconds since 1970: it ends with that. */
    signedInAt: withDefault<number | null>(null),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {}
