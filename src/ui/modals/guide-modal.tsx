import { StyleSheet, View } from 'react-native'
import { gray20, gray90, opacityGray20, routineGreen60, white } from '#/ui/colors'
import { Screenshot } from '#/ui/screenshot'
import { Body15Regular, Title17Bold } from '#/ui/text-presets'
import { SimpleButtonModal } from './simple-modals'

interface GuideModalProps {
  picture: number
  title: string
  body: string
  buttonLabel: string
  onPressButton(): void
  /** Without it, only the button closes the guide. */
  onRequestClose?(): void
  maxWidth?: number
}

/** Explains one gesture with a picture and a few words. */
export const GuideModal = ({ picture, title, body, ...rest }: GuideModalProps) => (
  <SimpleButtonModal
    {...rest}
    overlayColor={opacityGray20}
    buttonStyles={{ backgroundColor: routineGreen60 }}
    buttonLabelStyles={{ color: white }}
  >
    <View style={styles.content}>
      <Screenshot source={picture} style={styles.picture} />
      <Title17Bold color={gray90} textAlign="center">
        {title}
      </Title17Bold>
      <Body15Regular color={gray90} textAlign="center">
        {body}
      </Body15Regular>
    </View>
  </SimpleButtonModal>
)

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: 8 },
  picture: { width: 240, height: 139, marginBottom: 8, borderWidth: 1, borderColor: gray20 },
})
