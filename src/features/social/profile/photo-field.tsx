/*
 * Shows the profile picture and, on a press, a small menu to upload or remove it. The component
 * itself keeps just the open state of that menu; the address and the upload state come from the
 * parent, which also carries out both actions.
 */
import { useEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import type { UserProfile } from '#/domain/people/user-profile'
import { t } from '#/localization/translation'
import { holdFocus } from '#/platform/dialog-focus'
import { gray10, gray40, gray90, shadow30, white } from '#/ui/colors'
import { Pressable } from '#/ui/pressable'
import { ProfileImage } from '#/ui/profile'
import { Touchable } from '#/ui/touchable'
import { Paragraph2 } from '#/ui/typography'

/**
 * Also sets the position of the menu, so the menu moves along when the size changes.
 */
const SIZE = 87

interface PhotoFieldProps {
  profile: UserProfile
  /**
   * The address in the form, which can differ from profile.profileImage until it is saved. An
   * empty one disables the delete entry.
   */
  address: string
  isUploading: boolean
  onUpload(): void
  onRemove(): void
}

/** The picture, with a menu that opens over the form. */
export function PhotoField({ profile, address, isUploading, onUpload, onRemove }: PhotoFieldProps) {
  const [isMenuOpen, setIsMenuOpen] = useState(false)
  const menu = useRef<View>(null)
  useEffect(() => {
    // The menu is mounted by the time the effect runs, so the ref is set. What holdFocus returns
    // becomes the cleanup, which React runs when the menu closes or the field unmounts.
    if (isMenuOpen) return holdFocus(menu.current, () => setIsMenuOpen(false))
  }, [isMenuOpen])
  const toggle = () => setIsMenuOpen(!isMenuOpen)
  const entries = [
    { label: t('EDIT_PROFILE_SCREEN_UPLOAD_IMAGE_BUTTON_LABEL'), act: onUpload, disabled: false },
    {
      label: t('EDIT_PROFILE_SCREEN_DELETE_IMAGE_BUTTON_LABEL'),
      act: onRemove,
      disabled: !address,
    },
  ]
  return (
    <View style={styles.field}>
      {/* Makes the whole picture act like its camera button. Only that button is accessible. */}
      <Pressable accessible={false} tabIndex={-1} countsOnce onPress={toggle}>
        <ProfileImage
          width={SIZE}
          uri={address}
          nickname={profile.nickname}
          createdAt={profile.createdAt}
          loading={isUploading}
          isCameraIconShown
          onPressCameraIcon={toggle}
        />
      </Pressable>
      {isMenuOpen && (
        <View
          ref={menu}
          role="menu"
          aria-label={t('COMMON_CHANGE_PHOTO')}
          tabIndex={-1}
          style={styles.menu}
        >
          {entries.map(({ label, act, disabled }) => (
            <Touchable
              key={label}
              role="menuitem"
              disabled={disabled}
              onPress={() => {
                // Without this the menu would stay open over the form after a choice.
                setIsMenuOpen(false)
                act()
              }}
              style={styles.entry}
            >
              <Paragraph2 color={disabled ? gray40 : gray90}>{label}</Paragraph2>
            </Touchable>
          ))}
        </View>
      )}
    </View>
  )
}

/**
 * zIndex lifts the field above the inputs that follow it, which could otherwise be drawn over the
 * open menu. The menu is outside the layout flow and starts at 87 + 8 = 95 from the top of the
 * field.
 */
const styles = StyleSheet.create({
  field: { alignItems: 'center', zIndex: 1 },
  menu: {
    position: 'absolute',
    top: SIZE + 8,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: gray10,
    backgroundColor: white,
    outlineStyle: 'solid',
    outlineWidth: 0,
    ...shadow30,
  },
  entry: { paddingVertical: 12, paddingHorizontal: 20 },
})
