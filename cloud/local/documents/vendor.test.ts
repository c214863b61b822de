/** Runs our document server's tests against the vendor's server, because both must behave alike. */
import { describe, expect, it, vi } from 'vitest'
import { MOST_COMPILED_BYTES } from '../../../scripts/field-checks'
import {
  canCompileRules,
  compileRules,
  isVendorsServerInstalled,
  startVendorsServer,
} from './vendor.testing'

vi.mock('./index', () => ({ startDocumentServer: startVendorsServer }))
// The vendor's server is slow, especially on a busy machine.
vi.setConfig({ testTimeout: 180_000, hookTimeout: 60_000 })

describe.skipIf(!isVendorsServerInstalled)("the vendor's own server", () => {
  describe('access', () => import('./access.test').then(() => undefined))
  describe('bounds', () => import('./bounds.test').then(() => undefined))
  describe('documents', () => import('./documents.test').then(() => undefined))
})

it.skipIf(!canCompileRules)('the hosted rules compile and fit the size limit of a project', () => {
  const bytes = compileRules()
  expect(bytes).toBeGreaterThan(0)
  expect(bytes).toBeLessThan(MOST_COMPILED_BYTES)
})
