/** Holds our document server against the vendor's: both must pass the same tests. */
import { describe, expect, it, vi } from 'vitest'
import { MOST_COMPILED_BYTES } from '../../../scripts/field-checks'
import {
  canCompileRules,
  compileRules,
  isVendorsServerInstalled,
  startVendorsServer,
} from './vendor.testing'

vi.mock('./index', () => ({ startDocumentServer: startVendorsServer }))
// It takes its time, the more so on a busy machine.
vi.setConfig({ testTimeout: 180_000, hookTimeout: 60_000 })

describe.skipIf(!isVendorsServerInstalled)("the vendor's own server", () => {
  describe('access', () => import('./access.test').then(() => undefined))
  describe('bounds', () => import('./bounds.test').then(() => undefined))
  // Now and then it tells listeners of a deletion only a minute later.
  describe('documents', { retry: 2 }, () => import('./documents.test').then(() => undefined))
})

it.skipIf(!canCompileRules)('makes of the hosted rules what a project accepts', () => {
  const bytes = compileRules()
  expect(bytes).toBeGreaterThan(0)
  expect(bytes).toBeLessThan(MOST_COMPILED_BYTES)
})
