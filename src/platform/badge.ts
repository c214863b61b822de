/** The number on the app's icon; 0 takes it away. */
export async function setBadge(count: number): Promise<void> {
  // Only installed web apps have an icon; others refuse.
  await globalThis.navigator?.setAppBadge?.(count).catch(() => {})
}
