/**
 * Declares types for `browser.mjs`, so that TypeScript can import it.
 */
export function findBrowser(): string | undefined
export function installBrowser(): Promise<void>
