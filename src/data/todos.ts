import { Todo } from '#/domain/home-table/todo'
import { orderBy, type QueryConstraint, query, where } from '#/platform/documents'
import { type Answer, asAnswer } from './answers'
import { MemoRepository } from './memos'
import { count, days, list, type Read } from './records'

export class TodoRepository extends MemoRepository<Todo> {
  constructor() {
    super({
      label: 'TodoRepository',
      Kind: Todo,
      name: 'todos',
      parent: todo => `users/${todo.userUid}`,
      documentId: todo => todo.id,
      merge: true,
    })
  }

  delete(todo: Todo): Promise<void> {
    return this.bulkDelete([todo])
  }

  async list(
    bounds: {
      userUid: string
      dateGte?: Date
      dateLte?: Date
      direction?: 'asc' | 'desc'
    },
    read?: Read,
  ): Promise<Answer<Todo>> {
    const { userUid, dateGte, dateLte, direction = 'asc' } = bounds
    const copies = await this.copies(userUid, `users/${userUid}`)
    const conditions = [...days('date', { from: dateGte, to: dateLte }), orderBy('date', direction)]
    const found = await list(this.label('listAll'), Todo, query(copies, ...conditions), read)
    return asAnswer(this.withMemos(found), found.isConfirmed)
  }

  getTodoFromServer(id: string, userUid: string): Promise<Todo | null> {
    return this.findOnServer(userUid, `users/${userUid}`, id)
  }

  count({ userUid, dateGte, dateLte }: { userUid: string; dateGte?: Date; dateLte?: Date }) {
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
