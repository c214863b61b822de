import { Platform, type View } from 'react-native'
import { getWindowLeft } from '#/platform/window'
import type { Measures } from '#/store/slices/onboarding'

/** Where a view lies in the window; null when it is not drawn. */
export const measure = (view: View | null): Promise<Measures | null> =>
  new Promise(resolve => {
    if (!view) return resolve(null)
    view.measure((x, y, width, height, pageX, pageY) => {
      const box = { x, y, width, height }
      // In a browser what another screen covers measures as an empty box.
      if (pageX === undefined || width === 0) resolve(null)
      else if (Platform.OS !== 'web') resolve({ ...box, pageX, pageY })
      // The browser's `measure` overlooks how far a pager has moved its pages.
      else
        view.measureInWindow((left, top) =>
          resolve({ ...box, pageX: left - getWindowLeft(), pageY: top }),
        )
    })
  })
