/*
 * Turns raw RGBA pixels into files: sharp writes the pictures, and an ffmpeg process encodes the
 * videos. A video is opened once, gets its frames one after the other through the process's
 * standard input, and has to be closed, since that ends the input and reports a failure. Frames
 * must have the size given at the start, because the raw stream carries no sizes of its own.
 */
import { spawn, spawnSync } from 'node:child_process'
import { once } from 'node:events'
import sharp, { type Sharp } from 'sharp'
import { FRAME_RATE } from './camera'
import type { Size } from './frames'

/**
 * A program that cannot be started does not make spawnSync throw; it sets `error` on the result
 * instead.
 */
export const hasFfmpeg = (): boolean => !spawnSync('ffmpeg', ['-version']).error

/**
 * The array must hold width × height × 4 bytes, for example 400 for a picture of 10 by 10.
 */
export const fromPixels = (pixels: Uint8Array, size: Size): Sharp =>
  sharp(pixels, { raw: { ...size, channels: 4 } })

export async function writePicture(picture: Sharp, file: string): Promise<void> {
  await picture.png({ palette: true, effort: 5, dither: 0.5 }).toFile(file)
}

/** Takes raw RGBA frames. */
export function openVideo(file: string, { width, height }: Size) {
  // These options describe the input, so they have to stand before -i. The dash makes ffmpeg read
  // from standard input.
  const input = `-f rawvideo -pix_fmt rgba -s ${width}x${height} -r ${FRAME_RATE} -i -`
  // Without a colour space, players guess one, and the green differs from the app's.
  const colors =
    '-vf scale=out_color_matrix=bt709:flags=accurate_rnd+full_chroma_int -pix_fmt yuv420p -colorspace bt709 -color_primaries bt709 -color_trc iec61966-2-1'
  // The faststart flag moves the index to the front of the file, so that playback can start before
  // the whole file has loaded.
  const coding = '-c:v libx264 -preset slow -crf 28 -g 1000 -threads 2 -movflags +faststart'
  // Splitting at single spaces means that no option may contain a space. The file name is added
  // afterwards, so its path may.
  const options = `-y -loglevel error ${input} ${colors} ${coding}`.split(' ')
  const ffmpeg = spawn('ffmpeg', [...options, file], { stdio: ['pipe', 'inherit', 'inherit'] })
  return {
    async add(pixels: Uint8Array): Promise<void> {
      // When the pipe's buffer is full, waiting for it to drain keeps frames from piling up in
      // memory. Callers should await each call before they add the next frame.
      if (!ffmpeg.stdin.write(pixels)) await once(ffmpeg.stdin, 'drain')
    },
    async close(): Promise<void> {
      ffmpeg.stdin.end()
      // The file is complete only when the process has ended, not when the input has. A process
      // stopped by a signal has the code null, which also counts as a failure.
      const [code] = await once(ffmpeg, 'close')
      if (code !== 0) throw new Error(`ffmpeg could not write ${file}`)
    },
  }
}
