import type { View } from 'react-native'
import { getWindowLeft } from '#/platform/window'

/** Where a view lies in the app's window; it can be used as the style of an absolute view. */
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
