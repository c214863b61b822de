import { createServer } from 'node:net'

const isFree = (port: number): Promise<boolean> =>
  new Promise(resolve => {
    const probe = createServer()
    probe.once('error', () => resolve(false))
    probe.listen(port, '127.0.0.1', () => probe.close(() => resolve(true)))
  })

/**
 * Returns the first of `count` free ports in a row. The usual ports are preferred, because browsers
 * store their data by port.
 */
export async function findPorts(usual: number, count: number): Promise<number> {
  for (let first = usual; first < usual + 1000; first += 10) {
    const ports = Array.from({ length: count }, (_, i) => first + i)
    if ((await Promise.all(ports.map(isFree))).every(Boolean)) return first
  }
  throw new Error(`No free ports from ${usual} to ${usual + 1000}. Stop what is using them.`)
}
