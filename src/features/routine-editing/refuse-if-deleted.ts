import { refuse } from '#/ui/form/refuse'

interface Item {
  readonly id: string
}

/**
 * Shows a message and returns true if another device has deleted the item. Items also leave the
 * store when they move to another week, so the cloud has to confirm the deletion.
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
