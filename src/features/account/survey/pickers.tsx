/*
 * Provides a bordered row that shows a value or its placeholder, and a gender drop-down built on
 * that row. Neither keeps state: the caller passes in the picked gender and whether the list is
 * open, and receives changes through callbacks. This lets the screen around the drop-down close
 * the list for reasons of its own.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Gender } from '#/domain/enums'
import { type TranslationKey, t } from '#/localization/translation'
import { black, gray10, gray50, gray80, routineGreen70 } from '#/ui/colors'
import { ArrowDownIcon, ArrowUpIcon, CheckIcon } from '#/ui/icons/later'
import { Body14Regular } from '#/ui/text-presets'
import { Touchable, type TouchableProps } from '#/ui/touchable'

interface PickerRowProps extends TouchableProps {
  placeholder: string
  value: string
  icon: ReactNode
}

/**
 * An empty `value` shows the placeholder in grey. The label for screen readers holds both, for
 * example 'Gender: Female', since the placeholder is no longer visible beside a value. It stands
 * before the spread, so a caller can replace it; `style` stands after, so a caller's style has no
 * effect.
 */
export const PickerRow = ({ placeholder, value, icon, ...rest }: PickerRowProps) => (
  <Touchable
    aria-label={value ? `${placeholder}: ${value}` : placeholder}
    {...rest}
    style={[styles.row, styles.frame]}
  >
    <Body14Regular color={value ? black : gray50} style={styles.text}>
      {value || placeholder}
    </Body14Regular>
    {icon}
  </Touchable>
)

/**
 * A `Map` keeps its insertion order, so this is also the order of the list.
 */
const genders = new Map<Gender, TranslationKey>([
  [Gender.Female, 'REQUEST_USER_INFO_SCREEN_FEMALE'],
  [Gender.Male, 'REQUEST_USER_INFO_SCREEN_MALE'],
  [Gender.Others, 'REQUEST_USER_INFO_SCREEN_OTHERS'],
])

interface GenderDropDownProps {
  gender: Gender | null
  isOpen: boolean
  onOpenChange(isOpen: boolean): void
  onPick(gender: Gender): void
}

export function GenderDropDown({ gender, isOpen, onOpenChange, onPick }: GenderDropDownProps) {
  // Null means that nothing has been picked. The row then gets an empty value and shows its
  // placeholder, and no entry of the list is checked.
  const picked = gender === null ? undefined : genders.get(gender)
  const Arrow = isOpen ? ArrowUpIcon : ArrowDownIcon
  return (
    <View>
      <PickerRow
        aria-expanded={isOpen}
        placeholder={t('REQUEST_USER_INFO_SCREEN_GENDER')}
        value={picked ? t(picked) : ''}
        icon={<Arrow width={16} height={16} fillColor={gray50} />}
        onPress={() => onOpenChange(!isOpen)}
      />
      {isOpen && (
        <View role="radiogroup" style={[styles.frame, styles.list]}>
          {Array.from(genders, ([value, label]) => (
            <Touchable
              key={value}
              role="radio"
              aria-checked={value === gender}
              onPress={() => {
                // Picking reports the gender first and then asks for the list to be closed.
                // Pressing the entry that is already checked does the same; it doesn't clear the
                // choice.
                onPick(value)
                onOpenChange(false)
              }}
              style={styles.row}
            >
              <Body14Regular color={gray80} style={styles.text}>
                {t(label)}
              </Body14Regular>
              {value === gender && <CheckIcon width={16} height={16} fillColor={routineGreen70} />}
            </Touchable>
          ))}
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  frame: { borderWidth: 1, borderRadius: 5, borderColor: gray10 },
  row: { minHeight: 53, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16 },
  text: { flex: 1 },
  list: { marginTop: 4 },
})
