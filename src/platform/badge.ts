/** Sets the number on the app's icon. 0 removes it. */
export async function setBadge(count: number): Promise<void> {
  // Only installed web apps have an icon. Elsewhere, the call fails.
  await globalThis.navigator?.setAppBadge?.(count).catch(() => {})
}
