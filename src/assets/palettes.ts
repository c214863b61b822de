/**
 * Turns one table of light and dark pairs into two palettes with the same names, built once when
 * the module loads. `matchHighlightColor` then uses the two as a dictionary: it looks a stored
 * value up in one palette, takes the name found there and reads that name from the other. It tells
 * the palettes apart by object identity, so callers have to pass `LIGHT_COLORS` or `DARK_COLORS`
 * itself. A new colour needs only a row in the table, since names, types and both palettes are
 * derived from it.
 */
export const THEME_KEY = 'THEME'

/** Every colour name with its value in the light and in the dark palette. */
const colors = {
  white: ['#FFFFFF', '#1C1D1F'],
  black: ['#000000', '#FFFFFF'],
  dimmedColor: ['rgba(0, 0, 0, 0.4)', 'rgba(0, 0, 0, 0.6)'],
  gray5: ['#F5F6F6', '#141414'],
  gray10: ['#EDEFF0', '#2e3033'],
  gray20: ['#DCE0E4', '#3c3f42'],
  gray30: ['#CBCFD3', '#535659'],
  gray40: ['#B2B6BB', '#7b8085'],
  gray50: ['#93999F', '#93999f'],
  gray60: ['#7B8085', '#b2b6bb'],
  gray70: ['#64686C', '#b3b7ba'],
  gray80: ['#494D51', '#dce0e4'],
  gray90: ['#34373A', '#edeff0'],
  gray100: ['#191B1D', '#f5f6f6'],
  opacityGray2: ['rgba(0, 0, 0, 0.02)', 'rgba(0, 0, 0, 0.02)'],
  opacityGray5: ['rgba(0, 0, 0, 0.05)', 'rgba(0, 0, 0, 0.05)'],
  opacityGray10: ['rgba(0, 0, 0, 0.1)', 'rgba(0, 0, 0, 0.1)'],
  opacityGray15: ['rgba(0, 0, 0, 0.15)', 'rgba(0, 0, 0, 0.15)'],
  opacityGray20: ['rgba(0, 0, 0, 0.2)', 'rgba(0, 0, 0, 0.2)'],
  opacityGray30: ['rgba(0, 0, 0, 0.3)', 'rgba(0, 0, 0, 0.3)'],
  opacityGray40: ['rgba(0, 0, 0, 0.4)', 'rgba(0, 0, 0, 0.6)'],
  opacityGray50: ['rgba(0, 0, 0, 0.5)', 'rgba(0, 0, 0, 0.5)'],
  opacityGray60: ['rgba(0, 0, 0, 0.6)', 'rgba(0, 0, 0, 0.6)'],
  opacityGray70: ['rgba(0, 0, 0, 0.7)', 'rgba(0, 0, 0, 0.7)'],
  opacityGray80: ['rgba(0, 0, 0, 0.8)', 'rgba(0, 0, 0, 0.8)'],
  opacityGray90: ['rgba(0, 0, 0, 0.9)', 'rgba(0, 0, 0, 0.9)'],
  routineGreen5: ['#DFFAEA', '#091C11'],
  routineGreen10: ['#BCFFD8', '#0A391E'],
  routineGreen20: ['#8CFCBB', '#146235'],
  routineGreen30: ['#41EF97', '#2AA466'],
  routineGreen40: ['#3FEA87', '#30A662'],
  routineGreen50: ['#26DE81', '#3DBD7C'],
  routineGreen60: ['#18CD72', '#18CD72'],
  routineGreen70: ['#1CAC63', '#69CD9A'],
  routineGreen80: ['#04924A', '#82E6B3'],
  routineGreen90: ['#07743D', '#9CE9C2'],
  routineGreen100: ['#006331', '#ACF0CD'],
  oliveGreen5: ['#EDFCDD', '#131D08'],
  oliveGreen10: ['#D7FFAD', '#2A460C'],
  oliveGreen20: ['#AEFA95', '#265B14'],
  oliveGreen30: ['#90F26F', '#387C21'],
  oliveGreen40: ['#74DF4E', '#509B36'],
  oliveGreen50: ['#62C63F', '#66AC4D'],
  oliveGreen60: ['#57B735', '#73B75C'],
  oliveGreen70: ['#35A140', '#6EBA76'],
  oliveGreen80: ['#4E8A56', '#7EA884'],
  oliveGreen90: ['#416746', '#9EB8A1'],
  oliveGreen100: ['#2F4B33', '#B8CCBB'],
  lightRed10: ['#F6E9DF', '#1D130C'],
  lightRed20: ['#FFA89C', '#54170F'],
  lightRed30: ['#FF4A4A', '#9A1B1B'],
  lightRed40: ['#E84C3D', '#A83B31'],
  lightRed50: ['#BE372A', '#BF6057'],
  lightBlue10: ['#dbeaff', '#08162b'],
  lightBlue20: ['#a3c7fa', '#1d4377'],
  lightBlue30: ['#2d80f3', '#2a62b1'],
  lightBlue40: ['#106ae9', '#4e86d4'],
  lightBlue50: ['#0b53b7', '#7faceb'],
  lightGreen10: ['#E7F6E4', '#0E180C'],
  lightGreen20: ['#B3EAB5', '#1D441F'],
  lightGreen30: ['#3DE383', '#35AA66'],
  lightGreen40: ['#2DCC70', '#4BBA7A'],
  lightGreen50: ['#299958', '#77C598'],
  lightYellow10: ['#FBF7D2', '#27240A'],
  lightYellow20: ['#FFF48F', '#5F5711'],
  lightYellow30: ['#FED74D', '#987D1C'],
  lightYellow40: ['#FABD03', '#D7AC2A'],
  lightYellow50: ['#CD9F14', '#CFAF4E'],
  highlightColor1: ['#FFFDE9', '#2F2D10'],
  highlightColor2: ['#FFEDED', '#2E0E0E'],
  highlightColor3: ['#FFF5EC', '#2F1F0E'],
  highlightColor4: ['#F3FDF1', '#162911'],
  highlightColor5: ['#EDF9FF', '#0E252E'],
  highlightColor6: ['#F1F2F9', '#1A1A24'],
  highlightColor7: ['#FBF4FF', '#1E0C28'],
  highlightColor8: ['#FFF3F9', '#2B0C1D'],
  highlightColor9: ['#FDF8F0', '#2A2010'],
  highlightColor10: ['#F5F7FF', '#0C1027'],
  highlightColor11: ['#F0FFF5', '#0F2A17'],
  highlightColor12: ['#F5FFFD', '#0C2724'],
  highlightColor13: ['#F7F8F7', '#1D1D1D'],
  highlightColor14: ['#EFEFEF', '#262626'],
  highlightColor15: ['#FFD8D8', '#3D1414'],
  highlightColor16: ['#FEF9AF', '#5A5621'],
  highlightColor17: ['#FFE4C4', '#4C341A'],
  highlightColor18: ['#E6FBBA', '#415221'],
  highlightColor19: ['#D3F4FF', '#163541'],
  highlightColor20: ['#E0E2F2', '#232534'],
  highlightColor21: ['#F8E2FF', '#2C1235'],
  analyticsColor1: ['#92B2E5', '#86AAE3'],
  analyticsColor2: ['#FFD27C', '#FCC762'],
  analyticsColor3: ['#FF8C8C', '#EB4646'],
  analyticsColor4: ['#74E3A8', '#4DDB8F'],
  analyticsColor5: ['#83D5FE', '#47ACDE'],
  analyticsColor6: ['#76C8D4', '#79CDD9'],
  analyticsColor7: ['#FAE26A', '#CAD149'],
  analyticsColor8: ['#CDAEF5', '#9D5DF0'],
  analyticsColor9: ['#FF92C3', '#F55B9F'],
  analyticsColor10: ['#A3DB8F', '#ACD69D'],
  analyticsColor11: ['#E3A389', '#E09C80'],
  analyticsColor12: ['#EAEAEA', '#5B5B5B'],
  pastelColor1: ['#D0F5F3', '#0D4F4B'],
  pastelColor2: ['#E7F5AF', '#424F0D'],
  pastelColor3: ['#FBD5E0', '#4F0D20'],
  pastelColor4: ['#CDDCF8', '#0D244F'],
  pastelColor5: ['#CDE7D6', '#0A3D1C'],
  pastelColor6: ['#F7E6FE', '#3C0D4F'],
  pastelColor7: ['#F9E2DB', '#4F1C0D'],
  pastelColor8: ['#CFF7DF', '#0D4F27'],
  pastelColor9: ['#FFEA9F', '#4F410D'],
  pastelColor10: ['#FEDCF2', '#4F0D38'],
  pastelColor11: ['#FDFF99', '#4E4F0D'],
  pastelColor12: ['#ECCCFF', '#360D4F'],
  pastelColor13: ['#EEECEC', '#131111'],
  pastelColor14: ['#FFEEDB', '#52330E'],
} as const satisfies Record<string, readonly [light: string, dark: string]>

/**
 * The table is checked with `satisfies` and not annotated, which keeps its exact keys. This is
 * therefore a union of the real names, and a misspelled colour fails to compile.
 */
export type ColorName = keyof typeof colors
/**
 * Values are widened to `string` so that both palettes fit one type. With the literal values kept,
 * the dark palette could not stand in for the light one.
 */
export type Palette = Readonly<Record<ColorName, string>>

/**
 * Picks one side of each pair: 0 is light and 1 is dark, so `gray20` gives '#DCE0E4' or '#3c3f42'.
 * Values keep the letter case of the table, which is mixed. `Object.fromEntries` loses the exact
 * keys, hence the cast; it holds because each key of the table is carried over.
 */
const palette = (column: 0 | 1): Palette =>
  Object.fromEntries(
    Object.entries(colors).map(([name, values]) => [name, values[column]]),
  ) as Record<ColorName, string>

/**
 * `matchHighlightColor` compares its argument with this very object. A copy with equal values
 * would count as the dark palette, so pass this reference on and don't spread it into a new one.
 */
export const LIGHT_COLORS = palette(0)
export const DARK_COLORS = palette(1)

/**
 * The search is limited to these names so that other colours are left alone, even when they equal
 * a palette value: '#18CD72' is `routineGreen60` and must not be translated. The value is the only
 * clue to the name, so no two highlights may share a value within one palette; with a duplicate,
 * the first in table order would win.
 */
const highlights = (Object.keys(colors) as ColorName[]).filter(name => /^highlightColor/.test(name))

/**
 * Highlight colours are stored as values of the palette in which they were chosen. This returns the
 * counterpart in the given palette, and any other colour unchanged.
 */
export function matchHighlightColor<Color extends string | null | undefined>(
  color: Color,
  wanted: Palette,
): Color | string {
  // Upper case on both sides makes the comparison ignore letter case. For null or undefined this
  // is undefined, which equals no palette value, so the input falls through to the end.
  const stored = color?.toUpperCase()
  // Only the opposite palette is searched. A colour that already belongs to the wanted one is not
  // found there and stays as it is.
  const other = wanted === LIGHT_COLORS ? DARK_COLORS : LIGHT_COLORS
  // With '#fef9af' and the dark palette wanted, the light values are searched, '#FEF9AF' is found
  // under `highlightColor16`, and the result is '#5A5621'.
  const name = highlights.find(highlight => other[highlight].toUpperCase() === stored)
  // A translated colour comes back in upper case, but an unmatched one keeps its own spelling:
  // '#18cd72' stays in lower case.
  return name ? wanted[name].toUpperCase() : color
}
