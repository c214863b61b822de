/*
 * Lets the person turn spoken cues on or off, through a header button and the dialog that it
 * opens. The setting is kept in key-value storage, while the caller holds the copy that the button
 * shows and learns of each flip through onChange. A second stored flag hides the dot on the button
 * once the dialog has been opened.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { t } from '#/localization/translation'
import { kvStorage } from '#/platform/storage'
import { showDialog } from '#/services/modality'
import { gray10, gray70, gray90, opacityGray40 } from '#/ui/colors'
import { Dot } from '#/ui/dot'
import { ActiveSpeakerIcon, OffSpeakerIcon } from '#/ui/icons/later'
import { Switch } from '#/ui/inputs'
import { HorizontalLine } from '#/ui/layout'
import { BaseModal } from '#/ui/modals'
import { HeaderButton } from '#/ui/screen/header-buttons'
import { Headline4, Paragraph2 } from '#/ui/typography'

const VOICE_KEY = 'IS_TTS_ENABLED'
const OPENED_KEY = 'RED_DOT_ALREADY_VISIBLE'

/**
 * A key that was never set counts as off, because only a stored true passes the comparison.
 */
export const readIsVoiceOn = (): boolean => kvStorage.getBoolean(VOICE_KEY) === true

const Speaker = ({ isOn }: { isOn: boolean }) =>
  isOn ? <ActiveSpeakerIcon fillColor={gray90} /> : <OffSpeakerIcon fillColor={gray90} />

function VoiceDialog({ onChange, onClose }: { onChange(isOn: boolean): void; onClose(): void }) {
  // The dialog reads storage when it mounts and then keeps its own state, since it does not
  // receive the button's isOn.
  const [isOn, setIsOn] = useState(readIsVoiceOn)
  const title = t('ROUTINE_GROUP_RUNNER_TTS_ENABLE_MODAL_TITLE')
  // The three calls use the isOn of the same render, so storage, the switch and the caller agree.
  // If isOn is false, each of them gets true.
  const flip = () => {
    kvStorage.set(VOICE_KEY, !isOn)
    setIsOn(!isOn)
    onChange(!isOn)
  }
  return (
    <BaseModal overlayColor={opacityGray40} onRequestClose={onClose} closeLabel={t('COMMON_CLOSE')}>
      <View style={styles.setting}>
        <Speaker isOn={isOn} />
        <Headline4 color={gray90} style={styles.title}>
          {title}
        </Headline4>
        <Switch aria-label={title} checked={isOn} onChange={flip} />
      </View>
      <HorizontalLine color={gray10} borderTopWidth={1} />
      <View style={styles.hints}>
        <Paragraph2 color={gray70}>{t('ROUTINE_GROUP_RUNNER_TTS_ENABLE_MODAL_BODY_1')}</Paragraph2>
        <Paragraph2 color={gray70}>{t('ROUTINE_GROUP_RUNNER_TTS_ENABLE_MODAL_BODY_2')}</Paragraph2>
      </View>
    </BaseModal>
  )
}

export function VoiceButton({ isOn, onChange }: { isOn: boolean; onChange(isOn: boolean): void }) {
  // The stored flag is read once, on mount. The state is needed as well, because writing to
  // storage alone would not rerender the button and remove the dot.
  const [wasOpened, setWasOpened] = useState(() => kvStorage.getBoolean(OPENED_KEY) === true)
  const open = () => {
    kvStorage.set(OPENED_KEY, true)
    setWasOpened(true)
    showDialog('routineGroupRunnerVoiceModal', close => (
      <VoiceDialog onChange={onChange} onClose={close} />
    ))
  }
  return (
    <HeaderButton
      label={t('ROUTINE_GROUP_RUNNER_TTS_ENABLE_MODAL_TITLE')}
      onPress={open}
      icon={
        <View>
          <Speaker isOn={isOn} />
          {!wasOpened && <Dot size={6} style={{ position: 'absolute', top: 0, right: -3 }} />}
        </View>
      }
    />
  )
}

const styles = StyleSheet.create({
  setting: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 20 },
  title: { flex: 1 },
  hints: { gap: 8, padding: 20 },
})
