import { execFileSync } from 'node:child_process'
import { mkdirSync } from 'node:fs'
import { dirname } from 'node:path'
import type { Video } from '#art/videos'

/** One second of the accent's soft green, until the video is recorded from the finished app. */
export const writeStandIn = (file: string, { width, height }: Video) => {
  mkdirSync(dirname(file), { recursive: true })
  const colour = file.includes('_dark') ? '0x0A391E' : '0xDFFAEA'
  execFileSync('ffmpeg', [
    ...['-y', '-loglevel', 'error', '-f', 'lavfi'],
    ...['-i', `color=c=${colour}:s=${width}x${height}:r=5:d=1`],
    ...['-c:v', 'libx264', '-pix_fmt', 'yuv420p', '-movflags', '+faststart', file],
  ])
}
