import { type getDocs, limit, orderBy, query } from '#/platform/documents'
import type { Answer } from './answers'
import { days, list } from './records'
import { type SecretRecord, TwinRepository, type TwinTable } from './twins'

export interface VersionBounds {
  userUid: string
  validAfterLte?: Date
  validAfterGte?: Date
}

const oldestFirst = ({ validAfterLte, validAfterGte }: VersionBounds) => [
  ...days('validAfter', { from: validAfterGte, to: validAfterLte }),
  orderBy('validAfter', 'asc'),
]

/**
 * The dated versions of a routine's or a group's settings, one a day. A list holds every version
 * up to the asked day: which one is in effect on a day is the domain's to say.
 */
export abstract class VersionRepository<
  Item extends SecretRecord & { generateId(): string },
> extends TwinRepository<Item> {
  constructor(table: Omit<TwinTable<Item>, 'documentId' | 'merge'>) {
    super({ ...table, documentId: version => version.generateId(), merge: false })
  }

  protected async listBelow(
    parent: string,
    bounds: VersionBounds,
    read?: typeof getDocs,
  ): Promise<Answer<Item>> {
    const copies = await this.copies(bounds.userUid, parent)
    return list(this.label('list'), this.table.Kind, query(copies, ...oldestFirst(bounds)), read)
  }

  /** The version in effect on a day, read alone. */
  protected async effectiveBelow(
    label: string,
    parent: string,
    userUid: string,
    date: Date,
  ): Promise<Item | undefined> {
    const copies = await this.copies(userUid, parent)
    const newest = [...days('validAfter', { to: date }), orderBy('validAfter', 'desc'), limit(1)]
    return (await list(label, this.table.Kind, query(copies, ...newest)))[0]
  }

  /** The versions of all the user's items. */
  async listAll(bounds: VersionBounds): Promise<Answer<Item>> {
    const copies = await this.allCopies(bounds.userUid)
    return list(this.label('listAll'), this.table.Kind, query(copies, ...oldestFirst(bounds)))
  }
}
