/**
 * Records that can be secret are stored twice, with the same parent and id. Only the owner can read
 * `private_NAME`, which has everything. `NAME` lacks the texts of secret items. Both copies are
 * written in one batch, so that a text leaves the public copy as soon as it becomes secret.
 */
import { pickFields } from '#/domain/changes'
import type { LastEdits } from '#/domain/last-edits'
import type { RecordKind, StoredValues } from '#/domain/record'
import { collectionGroup, database, getDocFromServer, query, where } from '#/platform/documents'
import { isOwner } from './owner'
import { collectionAt, createAll, documentAt, find, type Writer, writeAll } from './records'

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
  /** The path of the document above both collections. */
  parent(item: Item): string
  documentId(item: Item): string
  /** Whether a write keeps stored fields that the item lacks. */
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

  /** The private collection for the owner, and the public one for others. */
  protected async copies(userUid: string, parent: string) {
    return collectionAt(`${parent}/${await this.side(userUid)}`)
  }

  /** Like `copies`, but below all parents of a user. */
  protected async allCopies(userUid: string) {
    const group = collectionGroup(database, await this.side(userUid))
    return query(group, where('userUid', '==', userUid))
  }

  /** Bypasses the client's cache. Fails offline. */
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
    return createAll(label, items, (batch, item) => {
      const { open, closed } = this.references(item)
      batch.set(closed, item.data(), { merge })
      batch.set(open, item.publicData(), { merge })
    })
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

  /** Also blanks or restores the public texts if the item is secret or its secrecy changes. */
  protected addFields(writer: Writer, item: Item, fields: readonly string[]): void {
    const { open, closed } = this.references(item)
    const names = [...fields, 'updatedAt']
    const isHiddenOrFreed = item.isSecret || fields.includes('isSecret')
    const texts = isHiddenOrFreed ? this.table.Kind.privateProperties : []
    writer.update(closed, pickFields(item.data(), names))
    writer.update(open, pickFields(item.publicData(), [...names, ...texts]))
  }

  /** For new items. Returns the item with the id of its document. */
  async set(item: Item): Promise<Item> {
    await this.write(this.label('set'), [item])
    return item.copyWith({ id: this.table.documentId(item) })
  }

  bulkSet(items: Item[]): Promise<void> {
    return this.write(this.label('bulkSet'), items)
  }

  bulkDelete(items: Item[]): Promise<void> {
    return writeAll(this.label('bulkDelete'), items, (batch, item) => this.removeBoth(batch, item))
  }
}
