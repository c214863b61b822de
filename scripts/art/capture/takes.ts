/*
 * Plays a scene in a browser context of its own and turns what the camera films into a picture or
 * a video. Both exported functions go through `play` and differ in the `add` that they pass:
 * `photograph` remembers the latest pixels, while `record` hands them to a video. Each computes
 * the output size with the same scale that it gives to `play`, and the two must stay equal.
 */
import { copyFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Browser } from '@playwright/test'
import type { Sharp } from 'sharp'
import type { Look } from '#art/captures'
import type { Installation } from '#cloud/local/serve-app'
import { Camera, type Reel } from './camera'
import { inPixels, prepareFrame } from './frames'
import { fromPixels, openVideo } from './output'
import type { Scene } from './scene'
import { openPhone, openStage } from './stage'

export interface Studio {
  browser: Browser
  installation: Installation
}

const VIDEO_SCALE = 2

async function play(
  studio: Studio,
  scene: Scene,
  look: Look,
  reel: Pick<Reel, 'scale' | 'isStill' | 'add'>,
): Promise<void> {
  const { frame } = scene
  const develop = await prepareFrame(frame, look.theme, reel.scale)
  const context = await openPhone(studio.browser, scene.window, look)
  // The context is closed even if the scene fails, because the browser belongs to the caller and
  // goes on to other scenes.
  try {
    const stage = await openStage(studio.installation, context, scene.life, look)
    const session = await context.newCDPSession(stage.page)
    await scene.play(
      stage,
      new Camera(stage.page, session, { ...reel, opening: frame.opening, develop }),
    )
  } finally {
    await context.close()
  }
}

export async function photograph(
  studio: Studio,
  scene: Scene,
  look: Look,
  scale = 3,
): Promise<Sharp> {
  let last: Uint8Array | undefined
  await play(studio, scene, look, {
    scale,
    isStill: true,
    // Each frame replaces the one before, so a scene that films several times yields its last
    // frame.
    async add(pixels) {
      last = pixels
    },
  })
  if (!last) throw new Error('The scene has filmed nothing.')
  return fromPixels(last, inPixels(scene.frame, scale))
}

/** Leaves the file unchanged if the take fails. */
export async function record(
  studio: Studio,
  scene: Scene,
  look: Look,
  file: string,
): Promise<void> {
  // The random name keeps takes that run at the same time from writing to one draft.
  const draft = join(tmpdir(), `${crypto.randomUUID()}.mp4`)
  const video = openVideo(draft, inPixels(scene.frame, VIDEO_SCALE))
  try {
    // The video is closed whether or not the scene succeeds, and before the draft is copied. If
    // either step fails, the copy is skipped.
    await play(studio, scene, look, { scale: VIDEO_SCALE, isStill: false, add: video.add }).finally(
      video.close,
    )
    copyFileSync(draft, file)
  } finally {
    rmSync(draft, { force: true })
  }
}
