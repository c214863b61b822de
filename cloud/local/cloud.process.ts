/** The cloud in a process of its own, which tells whoever started it where it is. */
import { startLocalCloud } from './main'

void startLocalCloud().then(({ projectId, localCloud, close }) => {
  process.send?.({ projectId, localCloud })
  process.on('disconnect', () => close().finally(() => process.exit()))
})
