import type { Camera } from './camera'
import type { Frame, Size } from './frames'
import type { Life } from './lives'
import type { Stage } from './stage'

/** A video uses everything that the camera films, a picture only the last frame. */
export interface Scene {
  life: Life
  /** The phone's screen, in points. */
  window: Size
  frame: Frame
  /** Starts on Home. */
  play(stage: Stage, camera: Camera): Promise<void>
}

export type Scenes = Record<string, Scene>
