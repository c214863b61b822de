/*
 * Runs the local cloud in a child process, sends its settings to the parent once it is up, and
 * closes it when the parent disconnects.
 */
import { startLocalCloud } from '#cloud/local/main'

void startLocalCloud().then(({ projectId, localCloud, close }) => {
  process.send?.({ projectId, localCloud })
  process.on('disconnect', () => close().finally(() => process.exit()))
})
