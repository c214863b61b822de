import { instant, plain, recordClass } from '#/domain/record'
import { uuid } from '#/platform/uuid'

/** A user's entry for a partner's event. */
export class AffiliateEventInfo extends recordClass({
  readError: 'no_data',
  id: given => given || uuid(),
  fields: {
    userUid: plain<string>(),
    userName: plain<string>(),
    mobile: plain<string>(),
    address: plain<string>(),
    variant: plain<string>(),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {}
