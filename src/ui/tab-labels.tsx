import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { gray10, gray50, oliveGreen90, ownColors } from './colors'
import { Touchable } from './touchable'
import { Paragraph1 } from './typography'

interface TabLabelsProps {
  /** `mark` is drawn over the label and positions itself. */
  tabs: readonly { label: string; mark?: ReactNode }[]
  index: number
  onChoose(index: number): void
}

/** Tabs of equal width. The selected one is underlined. */
export const TabLabels = ({ tabs, index, onChoose }: TabLabelsProps) => (
  <View role="tablist" style={styles.bar}>
    {tabs.map(({ label, mark }, place) => (
      <Touchable
        key={label}
        role="tab"
        aria-selected={place === index}
        onPress={() => onChoose(place)}
        style={styles.tab}
      >
        <View style={styles.label}>
          <Paragraph1
            color={place === index ? oliveGreen90 : gray50}
            fontWeight={place === index ? '700' : '400'}
            textAlign="center"
          >
            {label}
          </Paragraph1>
          {mark}
        </View>
        {place === index && <View style={styles.indicator} />}
      </Touchable>
    ))}
  </View>
)

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', borderBottomWidth: 1, borderColor: gray10 },
  tab: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 12 },
  label: { maxWidth: '100%' },
  indicator: {
    ...ownColors,
    position: 'absolute',
    bottom: 0,
    width: 65,
    height: 3,
    borderRadius: 2,
    backgroundColor: oliveGreen90,
  },
})
