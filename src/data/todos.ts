import { Todo } from '#/domain/home-table/todo'
import { orderBy, query } from '#/platform/documents'
import type { Answer } from './answers'
import { days, list } from './records'
import { TwinRepository } from './twins'

export class TodoRepository extends TwinRepository<Todo> {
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

  async list(bounds: {
    userUid: string
    dateGte?: Date
    dateLte?: Date
    direction?: 'asc' | 'desc'
  }): Promise<Answer<Todo>> {
    const { userUid, dateGte, dateLte, direction = 'asc' } = bounds
    const copies = await this.copies(userUid, `users/${userUid}`)
    const conditions = [...days('date', { from: dateGte, to: dateLte }), orderBy('date', direction)]
    return list(this.label('listAll'), Todo, query(copies, ...conditions))
  }
}
