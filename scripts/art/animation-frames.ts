// Draws frames of all animations side by side, for a visual check: `npx tsx
// scripts/art/animation-frames.ts OUTPUT.png`.
import { readFileSync } from 'node:fs'
import { chromium } from '@playwright/test'
import { animations } from '#art/animations'

interface Player {
  loadAnimation(settings: object): { goToAndStop(frame: number, isFrame: boolean): void }
}

const shown = 12
const player = readFileSync('node_modules/lottie-web/build/player/lottie_svg.min.js', 'utf8')

const draw = async () => {
  const browser = await chromium.launch({ executablePath: '/usr/bin/chromium' })
  try {
    const page = await browser.newPage({ viewport: { width: 1560, height: 1120 } })
    await page.setContent(
      '<body style="margin:0;display:grid;grid-template-columns:repeat(12,130px)"></body>',
    )
    await page.addScriptTag({ content: player })
    await page.evaluate(
      ({ films, shown }) => {
        const { lottie } = window as unknown as { lottie: Player }
        for (const film of JSON.parse(films) as { nm: string; op: number }[])
          for (let index = 0; index < shown; index++) {
            const cell = document.createElement('div')
            const ground = film.nm === 'Swipe left' ? '#555' : index % 2 ? '#fff' : '#f5f6f6'
            const frame = Math.round(((film.op - 1) * index) / (shown - 1))
            cell.style.cssText = `width:130px;height:150px;background:${ground};position:relative`
            cell.innerHTML = `<small style="position:absolute;bottom:0">${film.nm} ${frame}</small>`
            document.body.append(cell)
            const view = document.createElement('div')
            view.style.cssText = 'width:130px;height:134px'
            cell.append(view)
            lottie
              .loadAnimation({
                container: view,
                renderer: 'svg',
                autoplay: false,
                animationData: structuredClone(film),
              })
              .goToAndStop(frame, true)
          }
      },
      { films: JSON.stringify(Object.values(animations)), shown },
    )
    await page.screenshot({ path: process.argv[2], fullPage: true })
  } finally {
    await browser.close()
  }
}

draw()
