import type { RefObject } from 'react'
import type { View } from 'react-native'
import { captureRef } from 'react-native-view-shot'

export const captureView = (view: RefObject<View | null>): Promise<string> =>
  captureRef(view, { format: 'jpg', quality: 1 })
