/*
 * Hosts the run of one group, from the first member to the summary. The run itself lives in
 * useGroupRun, and the screen chooses by its result: the player while there is something playing,
 * the summary once there is one, and the way back when the group is gone. It also holds the voice
 * setting, which the button changes and the countdown obeys, and tidies up what must not outlast
 * the screen.
 */
import { useEffect, useState } from 'react'
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { RoutineRecordMemoForm } from '#/features/home/memo/routine-record-memo-form'
import { closeRecordOptions } from '#/features/home/table/use-record-options'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { cancelAllNotifications } from '#/platform/notifications'
import { prepareSpeech } from '#/platform/speech'
import type { ScreenProps } from '#/services/navigation'
import { RoutineGroupFormMode } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { useAppStore } from '#/store/hooks'
import { gray90, white } from '#/ui/colors'
import { useConfirmLeave } from '#/ui/form/use-confirm-leave'
import { XIcon } from '#/ui/icons'
import { ConfirmModalPelkoType } from '#/ui/modals'
import { HeaderButton } from '#/ui/screen/header-buttons'
import { Player } from './player'
import { Summary } from './summary'
import { useGroupRun } from './use-group-run'
import { readIsVoiceOn, VoiceButton } from './voice-setting'

/** Runs through the members of a group, each with a countdown. */
export default function RoutineGroupRunnerScreen({
  route: { params },
  navigation,
}: ScreenProps<RouteName.RoutineGroupRunner>) {
  const store = useAppStore()
  const { playing, isGone, summary, settings, togglePause, skip, complete } = useGroupRun(
    params.ownerId,
  )
  // Passed as a function, so the saved setting is read only on the first render.
  const [isVoiceOn, setIsVoiceOn] = useState(readIsVoiceOn)

  // The cleanup cancels the notifications, or the end of a member would still be announced after
  // the run was left. It cannot wait for a promise, so inBackground takes it.
  useEffect(() => {
    prepareSpeech()
    return () => {
      closeRecordOptions(store)
      inBackground(cancelAllNotifications(), 'cancelAllNotifications')
    }
  }, [store])
  // Asks only while there is a run to lose. isGone has to switch the question off, because the
  // effect below then leaves without the user having asked for it.
  useConfirmLeave(!summary && !isGone, {
    key: 'routineGroupRunnerGoBackModal',
    pelkoType: ConfirmModalPelkoType.basic,
    title: t('ROUTINE_GROUP_RUNNER_SCREEN_EXIT_MODAL_TITLE'),
    body: t('ROUTINE_GROUP_RUNNER_SCREEN_EXIT_MODAL_BODY'),
    negativeButtonLabel: t('ROUTINE_GROUP_RUNNER_SCREEN_EXIT_MODAL_NEGATIVE_BUTTON_LABEL'),
    positiveButtonLabel: t('ROUTINE_GROUP_RUNNER_SCREEN_EXIT_MODAL_POSITIVE_BUTTON_LABEL'),
  })

  useEffect(() => {
    if (isGone) navigation.goBack()
  }, [isGone, navigation])

  // During a run this meets the question above, while from the summary it leaves at once.
  const close = () => navigation.goBack()
  const edit = () => {
    // Reads the owner at the time of the press, so the form opens with its latest state and the
    // screen need not subscribe to it. Without an owner or settings the press does nothing.
    const { routineGroupOwners } = store.getState().routineGroupOwner
    const owner = routineGroupOwners.find(({ id }) => id === params.ownerId)
    // Replaces the runner, so that leaving the form leads to Home.
    if (owner && settings)
      navigation.replace(RouteName.RoutineGroupForm, {
        mode: RoutineGroupFormMode.Update,
        owner,
        ownerTemplate: settings,
      })
  }

  // Without a summary and without a playing member only the top bar shows, so the screen can still
  // be closed. The memo form stands outside the choice between player and summary and stays
  // mounted when one replaces the other.
  return (
    <View style={styles.screen}>
      <SafeAreaView style={styles.screen}>
        {summary ? (
          <Summary {...summary} onClose={close} onEdit={edit} />
        ) : (
          <KeyboardAvoidingView behavior="padding" style={styles.screen}>
            <View style={styles.topBar}>
              <VoiceButton isOn={isVoiceOn} onChange={setIsVoiceOn} />
              <HeaderButton
                label={t('COMMON_CLOSE')}
                icon={<XIcon fillColor={gray90} />}
                onPress={close}
              />
            </View>
            {playing && (
              <Player
                playing={playing}
                isVoiceOn={isVoiceOn}
                onTogglePause={togglePause}
                onComplete={complete}
                onSkip={skip}
              />
            )}
          </KeyboardAvoidingView>
        )}
      </SafeAreaView>
      <RoutineRecordMemoForm />
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: white },
  topBar: { flexDirection: 'row', justifyContent: 'space-between', padding: 8 },
})
