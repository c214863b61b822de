import { formatDateId, validateDateStringFormat } from '#/domain/dates'
import {
  OrderTemplate,
  placeholderTimes,
  TodoOrderTemplate,
} from '#/domain/home-table/order-template'
import type { RecordKind } from '#/domain/record'
import { inBackground } from '#/platform/background'
import {
  getDocFromServer,
  limit,
  orderBy,
  type QueryConstraint,
  query,
  setDoc,
} from '#/platform/documents'
import type { Answer } from './answers'
import { collectionAt, days, documentAt, find, list, listen, writeAll } from './records'

interface Day {
  userUid: string
  date: Date
}

type AnyOrder = OrderTemplate | TodoOrderTemplate

abstract class OrderRepository<Order extends AnyOrder> {
  constructor(
    private readonly name: string,
    private readonly Kind: RecordKind<Order> &
      (new (
        order: Day & { orderedIds: []; createdAt: Date; updatedAt: Date },
      ) => Order),
    private readonly collection: string,
  ) {}

  protected source(userUid: string, ...conditions: QueryConstraint[]) {
    return query(collectionAt(`users/${userUid}/${this.collection}`), ...conditions)
  }

  protected document(userUid: string, id: string) {
    return documentAt(`users/${userUid}/${this.collection}/${id}`)
  }

  protected find(method: string, userUid: string, id: string): Promise<Order | null> {
    return find(`${this.name}.${method}`, this.Kind, this.document(userUid, id))
  }

  protected listWhere(method: string, userUid: string, ...conditions: QueryConstraint[]) {
    return list(`${this.name}.${method}`, this.Kind, this.source(userUid, ...conditions))
  }

  /** Calls back with the first order found, or with a placeholder. */
  protected listenToFirst(
    method: string,
    callback: (order: Order) => void,
    { userUid, date }: Day,
    ...conditions: QueryConstraint[]
  ) {
    const source = this.source(userUid, ...conditions, limit(1))
    return listen(`${this.name}.${method}`, this.Kind, source, found =>
      callback(
        found[0] ??
          new this.Kind({ userUid, date, orderedIds: [], ...placeholderTimes(found.isConfirmed) }),
      ),
    )
  }

  /** Returns at once: the row has moved on the screen, and the client sends it when it can. */
  set(order: Order): void {
    if (!validateDateStringFormat(order.id))
      throw new Error('invalid_data: 올바르지 않은 id입니다.')
    const write = setDoc(this.document(order.userUid, order.id), order.data(), { merge: true })
    inBackground(write, `${this.name}.create`)
  }

  bulkSet(orders: Order[]): Promise<void> {
    return writeAll(`${this.name}.bulkSet`, orders, (batch, order) =>
      batch.set(this.document(order.userUid, order.id), order.data()),
    )
  }

  bulkDelete(orders: Order[]): Promise<void> {
    return writeAll(`${this.name}.bulkDelete`, orders, (batch, order) =>
      batch.delete(this.document(order.userUid, order.id)),
    )
  }
}

/** The order of routines and groups: the latest one up to a day is in effect on it. */
export class OrderTemplateRepository extends OrderRepository<OrderTemplate> {
  constructor() {
    super('OrderTemplateRepository', OrderTemplate, 'order_templates')
  }

  onGetLatestByDate(callback: (order: OrderTemplate) => void, day: Day) {
    const upToDay = [...days('date', { to: day.date }), orderBy('date', 'desc')]
    return this.listenToFirst('onGetLatestByDate', callback, day, ...upToDay)
  }

  async getLatestByDate(userUid: string, date: Date): Promise<OrderTemplate | null> {
    return (await this.listLatestByDate(userUid, date))[0] ?? null
  }

  /** The same as a list of at most one, which tells whether the cloud has confirmed it. */
  listLatestByDate(userUid: string, date: Date): Promise<Answer<OrderTemplate>> {
    const newest = [...days('date', { to: date }), orderBy('date', 'desc'), limit(1)]
    return this.listWhere('getLatestByDate', userUid, ...newest)
  }

  getLaterByDate(userUid: string, date: Date): Promise<Answer<OrderTemplate>> {
    return this.listWhere('getByDate', userUid, ...days('date', { after: date }))
  }

  getByUserUid(userUid: string): Promise<Answer<OrderTemplate>> {
    return this.listWhere('getByUserUid', userUid)
  }

  getFromServer(id: string, userUid: string): Promise<OrderTemplate | null> {
    const label = 'OrderTemplateRepository.getFromServer'
    return find(label, OrderTemplate, this.document(userUid, id), getDocFromServer)
  }
}

/** The order of todos, each day its own. */
export class TodoOrderTemplateRepository extends OrderRepository<TodoOrderTemplate> {
  constructor() {
    super('TodoOrderTemplateRepository', TodoOrderTemplate, 'todo_order_templates')
  }

  onGetByDate(callback: (order: TodoOrderTemplate) => void, day: Day) {
    return this.listenToFirst('onGetByDate', callback, day, ...days('date', { on: day.date }))
  }

  get(userUid: string, date: Date): Promise<TodoOrderTemplate | null> {
    return this.find('get', userUid, formatDateId(date))
  }

  list(userUid: string, dateGte: Date, dateLte: Date): Promise<Answer<TodoOrderTemplate>> {
    return this.listWhere('list', userUid, ...days('date', { from: dateGte, to: dateLte }))
  }
}
