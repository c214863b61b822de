/*
 * Assigns routine colours by position and holds the opacity that marks rest.
 */
import * as palette from '#/ui/colors'

const colors = [
  palette.analyticsColor1,
  palette.analyticsColor2,
  palette.analyticsColor3,
  palette.analyticsColor4,
  palette.analyticsColor5,
  palette.analyticsColor6,
  palette.analyticsColor7,
  palette.analyticsColor8,
  palette.analyticsColor9,
  palette.analyticsColor10,
  palette.analyticsColor11,
]

/**
 * The eleven colours repeat: position 11 gives 11 % 11 = 0, the first colour.
 */
export const getRoutineColor = (position: number): string => colors[position % colors.length]

export const REST_OPACITY = 0.4
