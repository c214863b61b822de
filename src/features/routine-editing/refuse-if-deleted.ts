import { refuse } from '#/ui/form/refuse'

interface Item {
  readonly id: string
}

/**
 * Refuses to save an edit of what another phone has deleted, and tells whether it was. What the store
 * has lost may also just have moved out of its weeks, so then the cloud is asked.
 */
export async function refuseIfDeleted(
  { id }: Item,
  held: readonly Item[],
  find: () => Promise<Item | null>,
): Promise<boolean> {
  if (held.some(item => item.id === id)) return false
  const isDeleted = (await find().catch(() => undefined)) === null
  if (isDeleted) refuse('ROUTINE_FORM_SCREEN_DELETED_ELSEWHERE')
  return isDeleted
}
