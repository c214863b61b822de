import type { Page } from '@playwright/test'
import axe from 'axe-core'

export function listenToErrors(page: Page): string[] {
  const errors: string[] = []
  page.on('pageerror', error => errors.push(error.message))
  page.on('console', message => {
    if (message.type() === 'error') errors.push(`${message.text()} ${message.location().url}`)
  })
  return errors
}

async function findAccessFaults(page: Page): Promise<string[]> {
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(axe.source)
  return page.evaluate(async () => {
    // The palette is fixed, so low contrast is not a screen's fault.
    const rules = { 'color-contrast': { enabled: false } }
    const { violations } = await (window as unknown as { axe: typeof axe }).axe.run({
      rules,
      resultTypes: ['violations'],
    })
    return violations
      .filter(({ impact }) => impact === 'critical' || impact === 'serious')
      .flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`))
  })
}

/** Everything that looks clickable must be, contain or be inside a focusable element. */
const findMouseOnlyControls = (page: Page): Promise<string[]> =>
  page.evaluate(() => {
    const focusable = 'a[href], input, textarea, button:not([tabindex="-1"]), [tabindex="0"]'
    const invites = (element: Element) => getComputedStyle(element).cursor === 'pointer'
    return [...document.querySelectorAll('#root *')]
      .filter(
        element =>
          element.checkVisibility() && invites(element) && !invites(element.parentElement!),
      )
      .filter(
        element => !element.closest(`${focusable}, [aria-disabled="true"], [aria-hidden="true"]`),
      )
      .filter(element => !element.querySelector(focusable))
      .map(element => `not by keyboard: ${element.outerHTML.slice(0, 300)}`)
  })

/** Screen readers navigate by headings, so each screen needs exactly one of level 1. */
const findHeadingFaults = (page: Page): Promise<string[]> =>
  page.evaluate(() => {
    const titles = [...document.querySelectorAll('h1')].filter(
      title => title.checkVisibility() && !title.closest('[inert], [aria-hidden="true"]'),
    )
    // A sheet is a dialog with its own name.
    const isSheet = [...document.querySelectorAll('#root [aria-modal]')].some(layer =>
      layer.checkVisibility(),
    )
    return isSheet || titles.length === 1
      ? []
      : [`headings of level 1: ${titles.map(({ textContent }) => textContent).join(' | ')}`]
  })

export const findScreenFaults = async (page: Page): Promise<string[]> => [
  ...(await findAccessFaults(page)),
  ...(await findMouseOnlyControls(page)),
  ...(await findHeadingFaults(page)),
]
