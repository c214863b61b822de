/** Commit times are microseconds since 1970; the protocol writes them as text. */
import { invalid } from './errors'

const TIMESTAMP = /^(\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d)(?:\.(\d{1,9}))?Z$/

/** Cuts the time to microseconds and drops trailing zeros, so that equal times are equal texts. */
export function normalTimestamp(text: string): string {
  const [, seconds, fraction = ''] = TIMESTAMP.exec(text) ?? []
  if (!seconds || Number.isNaN(Date.parse(`${seconds}Z`)))
    throw invalid(`"${text}" is not a timestamp.`)
  const micros = fraction.slice(0, 6).padEnd(6, '0')
  if (micros === '000000') return `${seconds}Z`
  return `${seconds}.${micros.endsWith('000') ? micros.slice(0, 3) : micros}Z`
}

export function toTimestamp(micros: number): string {
  const milliseconds = Math.floor(micros / 1000)
  const rest = String(micros - milliseconds * 1000).padStart(3, '0')
  return normalTimestamp(new Date(milliseconds).toISOString().replace('Z', `${rest}Z`))
}

export function toMicros(timestamp: string): number {
  const text = normalTimestamp(timestamp)
  const fraction = /\.(\d+)/.exec(text)?.[1] ?? ''
  return Date.parse(`${text.slice(0, 19)}Z`) * 1000 + Number(fraction.padEnd(6, '0'))
}
