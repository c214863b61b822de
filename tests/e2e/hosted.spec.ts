/** Runs the code that the app only uses on a hosted project, with the local cloud behind it. */
import sharp from 'sharp'
import type { Installation } from '#cloud/local/serve-app'
import {
  button,
  field,
  openEmailSignIn,
  reachHomeAsNewcomer,
  signIn,
  signUpByMail,
} from './account-steps'
import { expect, type Phone, test } from './helpers'

/** Gives the page a hosted project's settings, and redirects its requests to the local cloud. */
async function useHostedProject({ page }: Phone, installation: Installation): Promise<void> {
  const { projectId, localCloud } = installation
  const services = `127.0.0.1:${localCloud.services}`
  const pictures = 'https://firebasestorage.googleapis.com'
  const settings = {
    projectId,
    storageBucket: `${projectId}.firebasestorage.app`,
    databaseUrl: `https://${projectId}-default-rtdb.firebaseio.com`,
  }
  const addresses = Object.entries({
    'https://firestore.googleapis.com': `http://127.0.0.1:${localCloud.documents}`,
    'https://identitytoolkit.googleapis.com': `http://${services}/identitytoolkit.googleapis.com`,
    'https://securetoken.googleapis.com': `http://${services}/securetoken.googleapis.com`,
    [`https://us-central1-${projectId}.cloudfunctions.net`]: `http://${services}/${projectId}/us-central1`,
    [pictures]: `http://${services}`,
    [`wss://${projectId}-default-rtdb.firebaseio.com`]: `ws://${services}`,
  })
  await page.addInitScript(
    ([hosted, redirects]) => {
      const value = { ...hosted, localCloud: undefined }
      // The served page sets the local cloud's settings after this.
      Object.defineProperty(window, 'dayvantorSettings', { get: () => value, set: () => {} })

      const redirect = (address: unknown) => {
        const [from, to] = redirects.find(([start]) => String(address).startsWith(start)) ?? []
        return from ? to + String(address).slice(from.length) : address
      }
      for (const name of ['Request', 'WebSocket'] as const)
        Object.assign(window, {
          [name]: new Proxy<new (...input: never[]) => object>(window[name], {
            construct: (target, [address, ...others]) =>
              Reflect.construct(target, [redirect(address), ...others]),
          }),
        })
      window.fetch = new Proxy(fetch, {
        apply: (target, _, [address, options]) => target(redirect(address) as string, options),
      })
      XMLHttpRequest.prototype.open = new Proxy(XMLHttpRequest.prototype.open, {
        apply: (target, request, [method, address, ...others]) =>
          Reflect.apply(target, request, [method, redirect(address), ...others]),
      })
    },
    [settings, addresses] as const,
  )
  await page.route(`${pictures}/**`, async route => {
    const url = route.request().url().replace(pictures, `http://${services}`)
    await route.fulfill({ response: await route.fetch({ url }) })
  })
}

test('on a hosted project people sign up, and find their habits and photo on another device', async ({
  phone,
  newPhone,
  installation,
}) => {
  test.setTimeout(120_000)
  const { page } = phone
  const email = `mia.${test.info().testId}${test.info().retry}@example.com`
  await useHostedProject(phone, installation)
  await openEmailSignIn(phone)
  await signUpByMail(phone, email)
  await reachHomeAsNewcomer(phone)

  await button(phone, 'Add habits and To-dos here :)').click()
  await page.getByRole('menu').getByText('Add Habit', { exact: true }).click()
  // A hint about the emoji covers the first form.
  await page.getByRole('dialog').press('Escape')
  await field(phone, /name/).fill('Water')
  await button(phone, 'Save').click()
  await button(phone, 'Water').click()
  await expect(button(phone, 'Water')).toHaveAttribute('aria-pressed', 'true')

  await page.getByRole('tab', { name: 'MY' }).click()
  await button(phone, 'Edit profile').click()
  await button(phone, 'Change photo').click()
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('menuitem', { name: 'Choose from library' }).click()
  const picture = { width: 600, height: 600, channels: 3, background: 'teal' } as const
  const buffer = await sharp({ create: picture }).png().toBuffer()
  await (await chooser).setFiles({ name: 'me.png', mimeType: 'image/png', buffer })
  await expect(page.getByRole('img', { name: 'Mia' })).toBeVisible()
  await button(phone, 'Save').click()

  const second = await newPhone()
  await useHostedProject(second, installation)
  await openEmailSignIn(second)
  await signIn(second, email, 'secret12')
  await expect(button(second, 'Water')).toHaveAttribute('aria-pressed', 'true')
  await second.page.getByRole('tab', { name: 'MY' }).click()
  const photo = second.page.getByRole('img', { name: 'Mia' })
  await expect(photo).not.toHaveJSProperty('naturalWidth', 0)
  await expect(photo).toHaveAttribute('src', /^https:\/\/firebasestorage\.googleapis\.com\//)
})
