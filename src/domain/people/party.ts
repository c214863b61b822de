import { instant, plain, recordClass } from '#/domain/record'
import { uuid } from '#/platform/uuid'

/** Users who each take part with one routine. */
export class Party extends recordClass({
  readError: 'no_data',
  id: given => given || uuid(),
  fields: {
    title: plain<string>(),
    numberOfMember: plain<number>(),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {}

export class PartyMember extends recordClass({
  readError: 'no_data',
  id: given => given || uuid(),
  fields: {
    partyId: plain<string>(),
    userUid: plain<string>(),
    routineId: plain<string>(),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {}
