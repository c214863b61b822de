/** Every writing system and all emoji show on a machine without fonts. */
import { mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { findBrowser } from '../../scripts/browser.mjs'
import { expect, test } from './helpers'
import { openLivedInHome } from './steps'

test.skip(process.platform !== 'linux', 'System fonts can only be hidden on Linux.')

/** Leaves only the app's Latin font, because the browser does not start without any font. */
const folder = mkdtempSync(join(tmpdir(), 'dayvantor-fonts-'))
/**
 * Fontconfig reads its settings from the file named by this environment variable, which is why the
 * constant has the same name and is passed on to the browser below.
 */
const FONTCONFIG_FILE = join(folder, 'fonts.conf')
writeFileSync(
  FONTCONFIG_FILE,
  `<fontconfig><dir>${join(process.cwd(), 'src/assets/resources/fonts')}</dir><cachedir>${folder}</cachedir>
  <selectfont><rejectfont><glob>*/MPLUS1*</glob><glob>*/Pretendard*</glob></rejectfont></selectfont></fontconfig>`,
)
test.use({
  locale: 'vi-VN',
  launchOptions: { executablePath: findBrowser(), env: { ...process.env, FONTCONFIG_FILE } },
})

/**
 * Each text is shown alone, and every font used for it must match the pattern beside it.
 */
const samples: [text: string, font: RegExp][] = [
  ['✅💧👩‍👩‍👧', /Noto Color Emoji/],
  ['ดื่มน้ำ', /Noto Sans Thai/],
  ['每天锻炼', /Noto Sans SC/],
  ['물마시기똠', /Pretendard/],
  ['uốngnướcmỗingày', /Pretendard/],
  ['zażółćgęśląäöåñ', /Pretendard/],
]

test('without system fonts every writing system uses a font of the app, and only needed fonts are loaded', async ({
  phone,
}) => {
  const { page } = phone
  // Listens before the app opens, so that the first font requests are recorded as well.
  const fetched: string[] = []
  page.on('request', request => fetched.push(request.url()))
  await openLivedInHome(phone)
  await expect.poll(() => fetched.join()).toContain('/fonts/emoji/')
  expect(fetched.join()).not.toMatch(/fonts\/(thai|simplified|traditional)/)

  // Only the DevTools protocol tells which font was really drawn; computed styles merely list the
  // wanted families.
  const browser = await page.context().newCDPSession(page)
  await browser.send('DOM.enable')
  await browser.send('CSS.enable')
  // A shallow clone has the title's attributes but not its text, so the samples appear in an
  // element styled like a title.
  await page.getByText('💧 Drink water').evaluate(title => {
    const probe = title.cloneNode() as HTMLElement
    probe.id = 'probe'
    document.body.append(probe)
  })
  // Node ids exist only after the document has been requested, so this comes before the query.
  const { root } = await browser.send('DOM.getDocument')
  const probe = await browser.send('DOM.querySelector', { nodeId: root.nodeId, selector: '#probe' })

  for (const [text, font] of samples) {
    // Replaces only the text and keeps the element, so the node id found above remains valid.
    await page.locator('#probe').evaluate((element, text) => element.replaceChildren(text), text)
    // A font is fetched once its characters appear, and a fallback may be drawn until then, so the
    // check is repeated.
    await expect(async () => {
      const { fonts } = await browser.send('CSS.getPlatformFontsForNode', probe)
      // Without this, an empty list of fonts would pass the loop below.
      expect(fonts.length).toBeGreaterThan(0)
      for (const used of fonts) expect(used.familyName, text).toMatch(font)
    }).toPass({ timeout: 15_000 })
  }
})
