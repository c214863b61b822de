/*
 * Renders a short loop as PNG frames and pipes them to `ffmpeg`, which encodes them. Videos of the
 * same size and theme share the frames, but each is encoded separately.
 */
import { execFileSync } from 'node:child_process'
import { mkdirSync } from 'node:fs'
import { dirname } from 'node:path'
import { picture } from '#art/picture'
import { emptyPage } from '#art/stand-in'
import type { Video } from '#art/videos'
import { render } from './render'

const rate = 12
const frames = 24

const films = new Map<string, Promise<Buffer>>()

/** The mascot breathes before an empty page; the last frame leads to the first. */
const draw = async (width: number, height: number, theme: 'light' | 'dark') => {
  const pictures = Array.from({ length: frames }, async (_, frame) => {
    // The lift is 0 at frame 0, 4 at frame 6 and -4 at frame 18. Frame 24 would be 0 again, so the
    // loop has no jump.
    const lift = 4 * Math.sin((frame / frames) * 2 * Math.PI)
    // The face changes for frames 21 to 23, a quarter of a second.
    const page = emptyPage(width, height, theme, { face: frame > 20 ? 'content' : 'calm', lift })
    return (await render(picture(width, height, page, 2))).png({ compressionLevel: 1 }).toBuffer()
  })
  return Buffer.concat(await Promise.all(pictures))
}

/** Two quiet seconds, until the video is recorded from the finished app. */
export const writeStandIn = async (file: string, { width, height }: Video) => {
  const theme = file.includes('_dark') ? 'dark' : 'light'
  const key = `${width} ${height} ${theme}`
  // The map holds promises, so a second call shares frames that are still being drawn. Sizes are
  // halved because `draw` renders at scale 2.
  const film = films.get(key) ?? draw(width / 2, height / 2, theme)
  films.set(key, film)
  mkdirSync(dirname(file), { recursive: true })
  execFileSync(
    'ffmpeg',
    [
      ...[
        '-y',
        '-loglevel',
        'error',
        '-f',
        'image2pipe',
        '-c:v',
        'png',
        '-r',
        `${rate}`,
        '-i',
        '-',
      ],
      ...['-c:v', 'libx264', '-preset', 'veryslow', '-crf', '30', '-pix_fmt', 'yuv420p'],
      ...['-threads', '2', '-movflags', '+faststart', file],
    ],
    { input: await film },
  )
}
