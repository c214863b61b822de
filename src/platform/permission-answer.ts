/** "blocked" means that the system will not ask again. */
export type PermissionAnswer = 'granted' | 'denied' | 'blocked'

export function readPermission(response: {
  granted: boolean
  canAskAgain: boolean
}): PermissionAnswer {
  if (response.granted) return 'granted'
  return response.canAskAgain ? 'denied' : 'blocked'
}
