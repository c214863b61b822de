import type { Camera } from './camera'
import type { Frame, Size } from './frames'
import type { Life } from './lives'
import type { Stage } from './stage'

/** A video keeps all that the camera has filmed, a picture the last frame of it. */
export interface Scene {
  life: Life
  /** The phone's screen, in points. */
  window: Size
  /** What is drawn around the part of the screen that shows. */
  frame: Frame
  /** Begins on Home. */
  play(stage: Stage, camera: Camera): Promise<void>
}

export type Scenes = Record<string, Scene>
