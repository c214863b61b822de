import type { ViewStyle } from 'react-native'
import { gray10 } from '#/ui/colors'

/** The common style of suggestions and custom entries. */
export const pill = {
  flexShrink: 1,
  paddingVertical: 13,
  paddingHorizontal: 24,
  borderWidth: 1,
  borderRadius: 26,
  borderColor: gray10,
  boxShadow: '0 1px 6px rgba(0, 0, 0, 0.12)',
} satisfies ViewStyle
