import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'
import { TextInput } from '#/ui/inputs'

export type FieldProps = ComponentProps<typeof TextInput>

/** Enough for a label, a field and its message. */
export const FIELD_HEIGHT = 112

/**
 * Reserves space for the field's message. Otherwise the message would appear when the field loses
 * the focus, and move the button that is being pressed.
 */
export const Field = (props: FieldProps) => (
  <View style={styles.room}>
    <TextInput fill blurOnSubmit={props.returnKeyType !== 'next'} {...props} />
  </View>
)

/** Password managers treat the account's email address as a user name. */
export const EmailField = (props: FieldProps) => (
  <Field keyboardType="email-address" autoCompleteType="username" returnKeyType="next" {...props} />
)

const styles = StyleSheet.create({
  room: { minHeight: FIELD_HEIGHT, paddingBottom: 10 },
})
