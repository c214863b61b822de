import type { ViewStyle } from 'react-native'

/** Parses one to four lengths as in CSS ("14px 16px"): top, right, bottom, left. */
export function parsePadding(text: string) {
  const [top = 0, right = top, bottom = top, left = right] = text
    .trim()
    .split(/\s+/)
    .map(length => Number.parseFloat(length) || 0)
  return {
    paddingTop: top,
    paddingRight: right,
    paddingBottom: bottom,
    paddingLeft: left,
  } satisfies ViewStyle
}
