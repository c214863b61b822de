import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { FadeInLeft, FadeOutLeft } from 'react-native-reanimated'
import { gray5, gray10, white } from '#/ui/colors'
import { Touchable } from '#/ui/touchable'
import { Text } from '#/ui/typography'

const faces = ['😭', '😞', '🙁', '😐', '🙂', '😆', '😍']

/** The variation selector requests colour, since some text fonts have these faces in black. */
const Face = ({ emoticon }: { emoticon: string }) => (
  <Text style={styles.emoticon}>{`${emoticon}\ufe0f`}</Text>
)

interface EmoticonBoxProps {
  selectedEmoticon: string
  availableEmoticons?: string[]
  onEmoticonPress(emoticon: string): void
  onToggle?(isOpen: boolean): void
  disabled?: boolean
}

export function EmoticonBox({
  selectedEmoticon,
  availableEmoticons = faces,
  onEmoticonPress,
  onToggle,
  disabled,
}: EmoticonBoxProps) {
  const [isOpen, setIsOpen] = useState(false)
  const toggle = (next: boolean) => {
    setIsOpen(next)
    onToggle?.(next)
  }
  return (
    <View style={styles.row}>
      <Touchable
        aria-label={selectedEmoticon}
        aria-expanded={isOpen}
        disabled={disabled}
        onPress={() => toggle(!isOpen)}
        style={styles.button}
      >
        <Face emoticon={selectedEmoticon} />
      </Touchable>
      {isOpen && (
        <Animated.View
          entering={FadeInLeft.duration(150)}
          exiting={FadeOutLeft.duration(100)}
          style={styles.strip}
        >
          {availableEmoticons.map(emoticon => (
            <Touchable
              key={emoticon}
              aria-label={emoticon}
              aria-pressed={emoticon === selectedEmoticon}
              disabled={disabled}
              onPress={() => {
                onEmoticonPress(emoticon)
                toggle(false)
              }}
              style={styles.face}
            >
              <Face emoticon={emoticon} />
            </Touchable>
          ))}
        </Animated.View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 6, zIndex: 1 },
  button: {
    width: 37,
    alignItems: 'center',
    paddingVertical: 4,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: gray5,
    backgroundColor: white,
  },
  strip: {
    width: 280,
    flexShrink: 1,
    flexDirection: 'row',
    // Enlarged faces wrap to a second line.
    flexWrap: 'wrap',
    paddingHorizontal: 6,
    borderRadius: 16,
    backgroundColor: white,
    boxShadow: `0 1px 8px 2px ${gray10}`,
  },
  // No gaps and full height, since the faces are small for a finger.
  face: { flexGrow: 1, alignItems: 'center', paddingVertical: 8 },
  emoticon: { fontSize: 18, lineHeight: 24 },
})
