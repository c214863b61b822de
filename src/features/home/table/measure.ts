import type { View } from 'react-native'
import { getWindowLeft } from '#/platform/window'
import type { Measures } from '#/store/slices/onboarding'

/** Where a view lies in the window; null when it is not drawn. */
export const measure = (view: View | null): Promise<Measures | null> =>
  new Promise(resolve => {
    if (!view) resolve(null)
    else
      view.measure((x, y, width, height, pageX, pageY) =>
        resolve(
          pageX === undefined
            ? null
            : { x, y, width, height, pageX: pageX - getWindowLeft(), pageY },
        ),
      )
  })
