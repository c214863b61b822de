import { silentService } from './outside-services'

export const ads = silentService<{
  start(): Promise<void>
  mute(): Promise<void>
  hideDebugger(): Promise<void>
}>('ads')
