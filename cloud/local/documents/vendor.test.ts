/** Holds our document server against the vendor's: both must pass the same tests. */
import { describe, vi } from 'vitest'
import { isVendorsServerInstalled, startVendorsServer } from './vendor.testing'

vi.mock('./index', () => ({ startDocumentServer: startVendorsServer }))

describe.skipIf(!isVendorsServerInstalled)("the vendor's own server", () => {
  describe('access', () => import('./access.test').then(() => undefined))
  describe('documents', () => import('./documents.test').then(() => undefined))
})
