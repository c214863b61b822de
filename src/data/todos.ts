import { startOfDay } from '#/domain/dates'
import { Todo } from '#/domain/home-table/todo'
import { orderBy, type QueryConstraint, query, where } from '#/platform/documents'
import { type Answer, asAnswer } from './answers'
import { ItemRepository } from './items'
import { count, days, list, type Read } from './records'

interface TodoBounds {
  userUid: string
  dateGte?: Date
  dateLte?: Date
}

export class TodoRepository extends ItemRepository<Todo> {
  constructor() {
    const table = {
      label: 'TodoRepository',
      Kind: Todo,
      name: 'todos',
      parent: ({ userUid }: Todo) => `users/${userUid}`,
      documentId: ({ id }: Todo) => id,
      merge: true,
    }
    super(table)
  }

  delete(todo: Todo): Promise<void> {
    return this.bulkDelete([todo])
  }

  async list(
    bounds: TodoBounds & { direction?: 'asc' | 'desc' },
    read?: Read,
  ): Promise<Answer<Todo>> {
    const { userUid, dateGte, dateLte, direction = 'asc' } = bounds
    const copies = await this.copies(userUid, `users/${userUid}`)
    const conditions = [...days('date', { from: dateGte, to: dateLte }), orderBy('date', direction)]
    const found = await list(this.label('listAll'), Todo, query(copies, ...conditions), read)
    return asAnswer(this.withEdits(found, bounds), found.isConfirmed)
  }

  withEdits(found: readonly Todo[], { userUid, dateGte, dateLte }: TodoBounds): Todo[] {
    return this.withWaiting(
      found,
      todo =>
        todo.userUid === userUid &&
        !(dateGte && todo.date < startOfDay(dateGte)) &&
        !(dateLte && todo.date > dateLte),
    )
  }

  getTodoFromServer(id: string, userUid: string): Promise<Todo | null> {
    return this.findOnServer(userUid, `users/${userUid}`, id)
  }

  count({ userUid, dateGte, dateLte }: TodoBounds) {
    return this.countWhere('count', userUid, ...days('date', { from: dateGte, to: dateLte }))
  }

  shortMemoCount(userUid: string): Promise<number> {
    return this.countWhere('shortMemoCount', userUid, where('shortMemo', '!=', ''))
  }

  longMemoCount(userUid: string): Promise<number> {
    return this.countWhere('longMemoCount', userUid, where('longMemo', '!=', ''))
  }

  private async countWhere(method: string, userUid: string, ...conditions: QueryConstraint[]) {
    const copies = await this.copies(userUid, `users/${userUid}`)
    return count(this.label(method), query(copies, ...conditions))
  }
}
