import type { View } from 'react-native'
import { getWindowLeft } from '#/platform/window'

/** A view's place in the app's window, usable as the style of an absolutely positioned view. */
export interface Place {
  left: number
  top: number
  width: number
  height: number
}

export const measure = (view: Pick<View, 'measureInWindow'>): Promise<Place> =>
  new Promise(resolve =>
    view.measureInWindow((left, top, width, height) =>
      resolve({ left: left - getWindowLeft(), top, width, height }),
    ),
  )
