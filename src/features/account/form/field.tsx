import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'
import { TextInput } from '#/ui/inputs'

export type FieldProps = ComponentProps<typeof TextInput>

/** Holds a label, a field and the line below it. */
export const FIELD_HEIGHT = 112

/**
 * The kit's field with room for its message. That comes when the field is left, and would otherwise
 * move whatever is being pressed at that moment.
 */
export const Field = (props: FieldProps) => (
  <View style={styles.room}>
    <TextInput fill blurOnSubmit={props.returnKeyType !== 'next'} {...props} />
  </View>
)

/** For an account's address, which password managers know as its user name. */
export const EmailField = (props: FieldProps) => (
  <Field keyboardType="email-address" autoCompleteType="username" returnKeyType="next" {...props} />
)

const styles = StyleSheet.create({
  room: { minHeight: FIELD_HEIGHT, paddingBottom: 10 },
})
