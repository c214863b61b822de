import { StyleSheet, View } from 'react-native'
import { useModality } from '#/services/modality'
import { dimmedColor, gray20, gray90, gray100, routineGreen60, white } from '#/ui/colors'
import { Body16Regular, Title16Bold, Title16SemiBold, Title18Bold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { BaseModal } from './base-modal'

/** Korean law requires this for users in Korea, so the texts are Korean in every language. */
export function MinorUserCertificationModal({
  onClickPositiveButton,
}: {
  onClickPositiveButton?(): void
}) {
  const { dismissModal } = useModality()
  return (
    <BaseModal overlayColor={dimmedColor} onRequestClose={dismissModal}>
      <View style={styles.content}>
        <Title18Bold color={gray100}>만 14세 미만인가요?</Title18Bold>
        <Body16Regular color={gray90} style={styles.body}>
          만 14세 미만은 보호자의 법적 동의 인증이 필요해요.
        </Body16Regular>
        <View style={styles.buttons}>
          <Touchable onPress={dismissModal} style={[styles.button, styles.negative]}>
            <Title16SemiBold color={gray90}>닫기</Title16SemiBold>
          </Touchable>
          <Touchable onPress={onClickPositiveButton} style={[styles.button, styles.positive]}>
            <Title16Bold color={white}>인증할게</Title16Bold>
          </Touchable>
        </View>
      </View>
    </BaseModal>
  )
}

const styles = StyleSheet.create({
  content: { padding: 24 },
  body: { marginTop: 4, marginBottom: 24 },
  buttons: { flexDirection: 'row', gap: 8 },
  button: { alignItems: 'center', justifyContent: 'center', paddingVertical: 12, borderRadius: 8 },
  negative: { flex: 3, borderWidth: 1, borderColor: gray20, backgroundColor: white },
  positive: { flex: 7, backgroundColor: routineGreen60 },
})
