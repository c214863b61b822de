import { Platform, type View } from 'react-native'
import { getWindowLeft } from '#/platform/window'
import type { Measures } from '#/store/slices/onboarding'

/** Returns a view's position in the window, or null if the view is not visible. */
export const measure = (view: View | null): Promise<Measures | null> =>
  new Promise(resolve => {
    if (!view) return resolve(null)
    view.measure((x, y, width, height, pageX, pageY) => {
      const box = { x, y, width, height }
      // In a browser, a view that another screen covers has an empty box.
      if (pageX === undefined || width === 0) resolve(null)
      else if (Platform.OS !== 'web') resolve({ ...box, pageX, pageY })
      // In a browser, `measure` ignores how far a pager has moved its pages.
      else
        view.measureInWindow((left, top) =>
          resolve({ ...box, pageX: left - getWindowLeft(), pageY: top }),
        )
    })
  })
