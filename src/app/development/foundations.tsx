/*
 * Shows the text styles, colours and icons of the app. The lists are read from the exports of the
 * UI modules and from the palette's keys, so a new entry appears here without a change as long as
 * its name passes the filters. The lists are built once, when the module loads, and the three
 * components only render them.
 */
import { StyleSheet, View } from 'react-native'
import { type ColorName, DARK_COLORS, LIGHT_COLORS } from '#/assets/palettes'
import { colors, gray20, gray60, gray80 } from '#/ui/colors'
import * as startIcons from '#/ui/icons'
import * as laterIcons from '#/ui/icons/later'
import * as presets from '#/ui/text-presets'
import * as typography from '#/ui/typography'
import { Paragraph6 } from '#/ui/typography'
import { Sample, Section } from './section'

/**
 * Mixes several scripts, an accented capital and digits, so that one line shows how a style copes
 * with glyphs of different shapes and heights.
 */
const text = 'Today 오늘 今日 Été ไทย 123'
/**
 * Selects text components by the start of their names: `Headline4` and `Paragraph6` pass, and
 * exports with other names are left out.
 */
const variants = Object.entries(typography).filter(([name]) =>
  /^(Display|Headline|Para)/.test(name),
)
/**
 * The names become React keys, so an icon name must not occur in both modules.
 */
const icons = [...Object.entries(startIcons), ...Object.entries(laterIcons)]
/**
 * Only exports with a digit in their name are shown as presets.
 */
const presetTexts = Object.entries(presets).filter(([name]) => /\d/.test(name))

export const Texts = () => (
  <Section title="Texts">
    {[...variants, ...presetTexts].map(([name, Component]) => {
      // The entries have many component types, and the cast lets them all be rendered with one set
      // of props. It checks nothing at run time, so whatever passes the name filters has to be a
      // text component.
      const Preset = Component as typeof typography.Headline1
      return (
        <Preset key={name} numberOfLines={1}>
          {name} {text}
        </Preset>
      )
    })}
  </Section>
)

/**
 * The large swatch has the colour in use now, and the two bars below it have the light and the
 * dark value, in that order. The names come from the light palette, so a colour that is only in
 * the dark one wouldn't be listed.
 */
export const Colors = () => (
  <Section title="Colours">
    <View style={styles.wrap}>
      {(Object.keys(LIGHT_COLORS) as ColorName[]).map(name => (
        <View key={name} style={styles.color}>
          <View style={[styles.swatch, { backgroundColor: colors[name] }]} />
          <View style={styles.palettes}>
            <View style={[styles.palette, { backgroundColor: LIGHT_COLORS[name] }]} />
            <View style={[styles.palette, { backgroundColor: DARK_COLORS[name] }]} />
          </View>
          <Paragraph6 color={gray60} numberOfLines={1}>
            {name}
          </Paragraph6>
        </View>
      ))}
    </View>
  </Section>
)

/**
 * Draws each icon at four sizes in one grey, and those whose names start with `Pelko` once more at
 * 60 without a fill colour. The caption drops the first `Icon` in the name: `PlusIcon` becomes
 * `Plus`.
 */
export const Icons = () => (
  <Section title="Icons">
    <View style={styles.wrap}>
      {icons.map(([name, Icon]) => (
        <View key={name} style={styles.icon}>
          <View style={styles.sizes}>
            {[12, 16, 20, 24].map(size => (
              <Icon key={size} width={size} height={size} fillColor={gray80} />
            ))}
          </View>
          <Paragraph6 color={gray60} numberOfLines={1}>
            {name.replace('Icon', '')}
          </Paragraph6>
        </View>
      ))}
    </View>
    <Sample name="mascot, 60">
      <View style={styles.wrap}>
        {icons
          .filter(([name]) => name.startsWith('Pelko'))
          .map(([name, Icon]) => (
            <Icon key={name} width={60} height={60} />
          ))}
      </View>
    </Sample>
  </Section>
)

const styles = StyleSheet.create({
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  color: { width: 82, gap: 2 },
  swatch: { height: 24, borderRadius: 5, borderWidth: 1, borderColor: gray20 },
  palettes: { flexDirection: 'row', gap: 2 },
  palette: { flex: 1, height: 6, borderRadius: 3 },
  icon: { width: 108, alignItems: 'center', gap: 2 },
  sizes: { flexDirection: 'row', alignItems: 'center', gap: 6 },
})
