/*
 * Draws a pressable box with a tilted picture pinned to its top right corner, next to the caller's
 * children. The caller's `style` comes last, so it can override the frame.
 */
import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'
import { resourceRef } from '#/assets/resources'
import { Image } from './image'
import { Touchable, type TouchableProps } from './touchable'

/** The common frame of the banners for inviting friends. The caller provides text and colour. */
export const InviteFriendsBanner = ({
  style,
  children,
  ...rest
}: TouchableProps & { children: ReactNode }) => (
  <Touchable activeOpacity={1} {...rest} style={[styles.frame, style]}>
    <Image
      source={resourceRef.current.pelkoCelebrateSmileIcon2x}
      contentFit="contain"
      style={styles.mascot}
    />
    {children}
  </Touchable>
)

/**
 * The picture is out of the layout flow and, before its rotation, reaches 5 + 70 = 75 from the
 * right edge. The right padding of 84 keeps the children clear of it.
 */
const styles = StyleSheet.create({
  frame: { justifyContent: 'center', padding: 22, paddingRight: 84, overflow: 'hidden' },
  mascot: {
    position: 'absolute',
    top: 5,
    right: 5,
    width: 70,
    height: 75,
    transform: [{ rotate: '11.18deg' }],
  },
})
