import type { Page } from '@playwright/test'
import type { navigationRef } from '#/services/navigation'
import type { AppStore } from '#/store/create-store'
import { expect, type Phone, test } from './helpers'

export const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true })

/** Signs in to a separate account with weeks of history, and opens Home. */
export async function openLivedInHome(phone: Phone): Promise<{ email: string; userUid: string }> {
  const { testId, retry } = test.info()
  const email = `${testId}-${retry}@example.com`
  await phone.giveLivedInDay(email)
  const userUid = await phone.signIn(email)
  await phone.open()
  // The first start also loads the app's code.
  await expect(phone.page.getByText('💧 Drink water')).toBeVisible({ timeout: 30_000 })
  return { email, userUid }
}

/** Does this in one event loop turn, so that the cloud's client has no time to store anything. */
export async function pressAndClose(page: Page, names: string[]): Promise<void> {
  await page.evaluate(labels => {
    for (const label of labels)
      [...document.querySelectorAll<HTMLElement>('[role="button"]')]
        .findLast(button => button.getAttribute('aria-label')?.startsWith(label))
        ?.click()
    location.replace('about:blank')
  }, names)
  await page.waitForURL('about:blank')
}

/** Opens a route that needs no parameters, as a tapped push message does. */
export const openRoute = (page: Page, navigationRoute: string): Promise<void> =>
  page.evaluate(
    message => {
      location.hash = `push=${encodeURIComponent(message)}`
    },
    JSON.stringify({ data: { extra: JSON.stringify({ navigationRoute }) } }),
  )

/** Finds the app's navigator and store in React, for what presses and messages cannot reach. */
export const findApp = (page: Page) =>
  page.evaluateHandle(() => {
    interface Part {
      child?: Part
      sibling?: Part
      ref?: typeof navigationRef
      memoizedProps?: { store?: AppStore }
    }
    const [, root] = Object.entries(document.getElementById('root')!).find(([name]) =>
      name.startsWith('__reactContainer'),
    )!
    const parts: (Part | undefined)[] = [root.stateNode.current]
    let store: AppStore | undefined
    for (const part of parts) {
      if (part?.memoizedProps?.store?.getState) store = part.memoizedProps.store
      if (store && part?.ref?.getCurrentRoute) return { navigator: part.ref, store }
      if (part) parts.push(part.child, part.sibling)
    }
    throw new Error('The app has no navigator yet.')
  })

export async function openRouteWith(page: Page, name: string, params?: object): Promise<void> {
  const app = await findApp(page)
  await app.evaluate(
    ({ navigator }, payload) => navigator.dispatch({ type: 'NAVIGATE', payload }),
    { name, params, pop: true },
  )
}
