/** What no screen may have, whatever it shows. */
import type { Page } from '@playwright/test'
import axe from 'axe-core'

/** Collects what the page complains of from now on. */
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
    // The palette is given: its pale greys and greens are no screen's fault.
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

/** Whatever invites a click must be, hold or lie in something that takes the focus. */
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

/** Whoever hears a screen goes by its headings: one for the whole, and others below it. */
const findHeadingFaults = (page: Page): Promise<string[]> =>
  page.evaluate(() => {
    const titles = [...document.querySelectorAll('h1')].filter(
      title => title.checkVisibility() && !title.closest('[inert], [aria-hidden="true"]'),
    )
    // A sheet is a dialog, and has a name.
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
