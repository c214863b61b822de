/*
 * Places a round mascot button above the bottom inset of a person's home and opens the reaction
 * dialog from it. Pressing it first starts two requests, and the dialog later passes the chosen
 * reaction and the pending limit check on to `sendReaction`. A sender with a private account gets
 * a notice instead of the dialog.
 */
import { StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { core } from '#/data/core'
import type { UserProfile } from '#/domain/people/user-profile'
import { Mascot } from '#/features/settings/parts'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { notify, showDialog } from '#/services/modality'
import { useAppStore } from '#/store/hooks'
import { gray10, shadow30, white } from '#/ui/colors'
import { Touchable } from '#/ui/touchable'
import { ReactionModal } from './reaction-modal'
import { loadWordsOf, sendReaction } from './send-reaction'

const SIZE = 64
const MARGIN = 16
/**
 * The button and a margin on both sides: 64 + 2 * 16 = 96.
 */
export const REACTION_BUTTON_ROOM = SIZE + 2 * MARGIN

/** Sends a reaction. Private accounts cannot send any. */
export function PeerHomeActionButton({
  peer,
  fromWhere,
}: {
  peer: UserProfile
  fromWhere?: string
}) {
  const store = useAppStore()
  const { bottom } = useSafeAreaInsets()

  function open(): void {
    // Read from the store at the press, so the button does not have to render again when the
    // profile changes.
    if (store.getState().user.profile?.isPrivate) {
      const text = t('HOME_ACTION_BUTTON_REACTION_MODAL_PRIVATE_USER_TOAST_TEXT')
      notify({ icon: 'PelkoWarnIcon', text, delay: 4_000 })
      return
    }
    // Starts these requests early, so that sending does not have to wait for them.
    void loadWordsOf(peer)
    // The catch turns a rejection into a value, because nothing awaits this promise if the dialog
    // is closed without sending, and `sendReaction` expects an error as the result.
    const refusal = core.functions.checkReactionsLeft(peer.userUid).catch(error => error)
    showDialog('ReactionModal', close => (
      <ReactionModal
        nickname={peer.nickname}
        onClose={close}
        onSend={reaction =>
          close() && inBackground(sendReaction(store, peer, reaction, refusal, fromWhere))
        }
      />
    ))
  }

  return (
    <Touchable
      aria-label={t('REACTION_BUTTON_LABEL')}
      onPress={open}
      style={[styles.button, { bottom: bottom + MARGIN }]}
    >
      <Mascot picture="pelkoMessage" width={42} height={37} />
    </Touchable>
  )
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    right: MARGIN,
    width: SIZE,
    height: SIZE,
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: SIZE / 2,
    borderColor: gray10,
    backgroundColor: white,
    ...shadow30,
  },
})
