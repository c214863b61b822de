/** Runs the cloud as a child process and sends its addresses to the parent. */
import { startLocalCloud } from './main'

void startLocalCloud().then(({ projectId, localCloud, close }) => {
  process.send?.({ projectId, localCloud })
  process.on('disconnect', () => close().finally(() => process.exit()))
})
