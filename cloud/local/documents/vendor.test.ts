/** Holds our document server against the vendor's: both must pass the same tests. */
import { describe, vi } from 'vitest'
import { isVendorsServerInstalled, startVendorsServer } from './vendor.testing'

vi.mock('./index', () => ({ startDocumentServer: startVendorsServer }))
// It takes its time, the more so on a busy machine.
vi.setConfig({ testTimeout: 180_000, hookTimeout: 60_000 })

describe.skipIf(!isVendorsServerInstalled)("the vendor's own server", () => {
  describe('access', () => import('./access.test').then(() => undefined))
  describe('bounds', () => import('./bounds.test').then(() => undefined))
  describe('documents', () => import('./documents.test').then(() => undefined))
})
