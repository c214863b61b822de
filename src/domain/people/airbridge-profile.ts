import { instant, plain, recordClass, withDefault } from '#/domain/record'

const text = () => withDefault<string>('')

/** The device that the attribution service knows for an account. Its id is the account's id. */
export class AirbridgeProfile extends recordClass({
  readError: 'no data',
  id: (_given, { userUid }) => userUid,
  fields: {
    userUid: plain<string>(),
    deviceUUID: plain<string>(),
    deviceModel: plain<string>(),
    osName: plain<string>(),
    osVersion: plain<string>(),
    userIp: plain<string>(),
    locale: text(),
    GAID: text(),
    packageName: text(),
    idfa: text(),
    ifv: text(),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {}
