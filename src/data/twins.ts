/**
 * Records that can be secret are stored twice under the same parent and id: whole in
 * `private_NAME`, which only the owner reads, and in `NAME` with a secret item's texts blanked.
 * Both copies are written in one batch, so that no text outlives in public what became secret.
 */
import { pickFields } from '#/domain/changes'
import type { LastEdits } from '#/domain/last-edits'
import type { RecordKind, StoredValues } from '#/domain/record'
import { collectionGroup, database, getDocFromServer, query, where } from '#/platform/documents'
import { reported } from './calls'
import { isOwner } from './owner'
import {
  collectionAt,
  commitAll,
  createAll,
  documentAt,
  find,
  ifStored,
  type Writer,
  writeAll,
} from './records'

export interface SecretRecord {
  userUid: string
  isSecret: boolean
  lastEdits: LastEdits
  data(): StoredValues
  publicData(): StoredValues
  copyWith(changes: {
    id?: string
    isSecret?: boolean
    updatedAt?: Date
    lastEdits?: LastEdits
  }): this
}

export interface TwinTable<Item> {
  /** The repository's name in error reports. */
  label: string
  Kind: RecordKind<Item> & { privateProperties: readonly string[] }
  /** The public collection. */
  name: string
  /** The path of the document that both collections are below. */
  parent(item: Item): string
  documentId(item: Item): string
  /** Whether a write keeps fields that it does not carry. */
  merge: boolean
}

export abstract class TwinRepository<Item extends SecretRecord> {
  constructor(protected readonly table: TwinTable<Item>) {}

  protected label(method: string): string {
    return `${this.table.label}.${method}`
  }

  private async side(userUid: string): Promise<string> {
    return (await isOwner(userUid)) ? `private_${this.table.name}` : this.table.name
  }

  /** The copies of one parent that the person at the phone may read. */
  protected async copies(userUid: string, parent: string) {
    return collectionAt(`${parent}/${await this.side(userUid)}`)
  }

  /** The same below all parents of a user. */
  protected async allCopies(userUid: string) {
    const group = collectionGroup(database, await this.side(userUid))
    return query(group, where('userUid', '==', userUid))
  }

  /** The copy that the person at the phone may read, past the phone's own. Fails offline. */
  protected async findOnServer(userUid: string, parent: string, id: string): Promise<Item | null> {
    const copy = documentAt(`${parent}/${await this.side(userUid)}/${id}`)
    return find(this.label('getFromServer'), this.table.Kind, copy, getDocFromServer)
  }

  protected references(item: Item) {
    const { name, parent, documentId } = this.table
    return {
      open: documentAt(`${parent(item)}/${name}/${documentId(item)}`),
      closed: documentAt(`${parent(item)}/private_${name}/${documentId(item)}`),
    }
  }

  private write(label: string, items: Item[]): Promise<void> {
    const { merge } = this.table
    return createAll(
      label,
      items,
      (batch, item) => {
        const { open, closed } = this.references(item)
        batch.set(closed, item.data(), { merge })
        batch.set(open, item.publicData(), { merge })
      },
      2,
    )
  }

  protected putBoth(writer: Writer, item: Item): void {
    const { open, closed } = this.references(item)
    writer.set(closed, item.data())
    writer.set(open, item.publicData())
  }

  protected removeBoth(writer: Writer, item: Item): void {
    const { open, closed } = this.references(item)
    writer.delete(closed)
    writer.delete(open)
  }

  /** Some fields of both copies. The texts that secrecy hides or frees go along in public. */
  protected addFields(writer: Writer, item: Item, fields: readonly string[]): void {
    const { open, closed } = this.references(item)
    const names = [...fields, 'updatedAt']
    const isHiddenOrFreed = item.isSecret || fields.includes('isSecret')
    const texts = isHiddenOrFreed ? this.table.Kind.privateProperties : []
    writer.update(closed, pickFields(item.data(), names))
    writer.update(open, pickFields(item.publicData(), [...names, ...texts]))
  }

  /** Writes only the named fields (`changedFields`). False for an item that is gone, and stays so. */
  update(item: Item, fields: readonly string[]): Promise<boolean> {
    return this.bulkUpdate([item], fields)
  }

  bulkUpdate(items: Item[], fields: readonly string[]): Promise<boolean> {
    const stored = items.map(item => this.references(item).closed)
    const stamped = items.map(item => item.copyWith({ updatedAt: new Date() }))
    const write = commitAll(stamped, (batch, item) => this.addFields(batch, item, fields), 2)
    return reported(this.label('update'), ifStored(write, stored))
  }

  /** For a new item: all its fields. Returns it under the id that its document has. */
  async set(item: Item): Promise<Item> {
    await this.write(this.label('set'), [item])
    return item.copyWith({ id: this.table.documentId(item) })
  }

  bulkSet(items: Item[]): Promise<void> {
    return this.write(this.label('bulkSet'), items)
  }

  bulkDelete(items: Item[]): Promise<void> {
    return writeAll(
      this.label('bulkDelete'),
      items,
      (batch, item) => this.removeBoth(batch, item),
      2,
    )
  }
}
