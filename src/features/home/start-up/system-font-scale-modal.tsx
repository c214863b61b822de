/*
 * Shows newcomers an explanation as wide as the window when their system font scale is 1.2 or
 * more, until they have closed it once. The hook decides from the store, the device's font scale
 * and a flag in kvStorage, then opens the modal as a start-up entry. Both buttons of the modal
 * lead to the same close function, which writes that flag before it closes the entry. Because the
 * flag is in storage and not in component state, the answer is still known after a restart.
 */
import { useAtomValue } from 'jotai'
import { useEffect } from 'react'
import { PixelRatio, StyleSheet, View } from 'react-native'
import { resourceRef } from '#/assets/resources'
import { safeParseJSON } from '#/domain/json'
import { t } from '#/localization/translation'
import { kvStorage } from '#/platform/storage'
import { useAppSelector } from '#/store/hooks'
import { gray60, gray90, opacityGray30, routineGreen40, white } from '#/ui/colors'
import { Image } from '#/ui/image'
import { BaseModal, DialogCloseButton } from '#/ui/modals'
import { RichText } from '#/ui/rich-text'
import { CustomText, FontWeight } from '#/ui/text-presets'
import { windowHeightAtom, windowWidthAtom } from '#/ui/window-size'
import { BottomButton, closeStartUpModal, openStartUpModal } from './start-up-modal'

/**
 * Opening and closing must use the same key, since close has no other handle on the modal.
 */
const ENTRY_KEY = 'SystemFontScaleConfirmModal'
const SYSTEM_FONT_SCALE_CONFIRM_MODAL_KEY = 'systemFontScaleConfirmModal'
const LARGE = 1.2

/**
 * Stores the text 'true', which the hook parses as JSON and compares with the boolean true.
 * Another text, such as 'yes', would not count as confirmed.
 */
function close(): void {
  kvStorage.set(SYSTEM_FONT_SCALE_CONFIRM_MODAL_KEY, 'true')
  closeStartUpModal(ENTRY_KEY)
}

/** Explains the system's font size, so its own texts ignore that size. */
function SystemFontScaleConfirmModal() {
  const width = useAtomValue(windowWidthAtom)
  // The content takes the window height less 60, so a window 800 high gives it 740. Reading the
  // size from atoms lets the layout follow a change of the window.
  const height = useAtomValue(windowHeightAtom)
  return (
    <BaseModal maxWidth={width} overlayColor={opacityGray30} style={[styles.page, { width }]}>
      <DialogCloseButton size={32} onPress={close} />
      <View style={[styles.content, { height: height - 60 }]}>
        <Image
          source={resourceRef.current.pelkoPromiseModalIcon}
          contentFit="contain"
          style={styles.mascot}
        />
        <CustomText
          allowFontScaling={false}
          fontSize={28}
          lineHeight={1.4}
          fontWeight={FontWeight.bold}
          color={gray90}
          textAlign="center"
        >
          <RichText
            text={t('ONBOARDING_DISCLAIMER_1')}
            tags={{
              // The highlighted words are a CustomText of their own, so they repeat the bold
              // weight and the fixed scaling of the title and differ from it only in colour.
              color: part => (
                <CustomText
                  allowFontScaling={false}
                  fontWeight={FontWeight.bold}
                  color={routineGreen40}
                >
                  {part}
                </CustomText>
              ),
            }}
          />
        </CustomText>
        <CustomText
          allowFontScaling={false}
          fontSize={18}
          lineHeight={1.5}
          color={gray90}
          textAlign="center"
          style={styles.explanation}
        >
          <RichText text={t('ONBOARDING_DISCLAIMER_2')} />
        </CustomText>
        <CustomText
          allowFontScaling={false}
          fontSize={16}
          lineHeight={1.5}
          color={gray60}
          textAlign="center"
          style={styles.promise}
        >
          {t('ONBOARDING_DISCLAIMER_3')}
        </CustomText>
      </View>
      <BottomButton label={t('ONBOARDING_BUTTON_LABEL')} onPress={close} />
    </BaseModal>
  )
}

/** Tells newcomers with a very large system font why the screens may look crowded. */
export function useSystemFontScaleConfirm(): void {
  // The strict comparison with false keeps the modal away while the profile is missing, because
  // the optional chain then gives undefined.
  const isNewcomer = useAppSelector(
    ({ user }) => user.profile?.interactionFlag.habitShoppingOnboardingComplete === false,
  )
  useEffect(() => {
    const isConfirmed = safeParseJSON(kvStorage.getString(SYSTEM_FONT_SCALE_CONFIRM_MODAL_KEY))
    // The limit itself counts as large: a scale of 1.2 opens the modal, 1.15 does not.
    if (!isNewcomer || PixelRatio.getFontScale() < LARGE || isConfirmed === true) return
    // Even with a delay of 0 the modal opens after the effect has finished, and the cleanup can
    // still cancel it.
    const timer = setTimeout(() => openStartUpModal(ENTRY_KEY, <SystemFontScaleConfirmModal />), 0)
    return () => clearTimeout(timer)
  }, [isNewcomer])
}

const styles = StyleSheet.create({
  page: { borderRadius: 0, backgroundColor: white },
  content: { alignItems: 'center', justifyContent: 'center', paddingHorizontal: 24 },
  mascot: { width: 95, height: 90, marginBottom: 24 },
  explanation: { marginTop: 18 },
  promise: { marginTop: 20, marginBottom: 40 },
})
