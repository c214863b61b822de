import { silentService } from './outside-services'

export const ads = silentService<{
  start(key: string | undefined): Promise<void>
  mute(): Promise<void>
  hideDebugger(): Promise<void>
}>('ads')
