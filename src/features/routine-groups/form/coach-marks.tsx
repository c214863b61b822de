import { StyleSheet, View } from 'react-native'
import { Emoji } from '#/features/routine-editing/emoji/emoji'
import { t } from '#/localization/translation'
import { Bubble, CoachMark, Spotlight } from '#/ui/coach-mark'
import { gray40 } from '#/ui/colors'
import type { Place } from '#/ui/measure'
import { Paragraph1 } from '#/ui/typography'
import { AddButton, MemberFrame } from './member-block'
import { TimerRow } from './timer-row'
import { DEFAULT_GROUP_ICON } from './values'

interface StepProps {
  place: Place
  onClose(): void
}

export const TitleCoachMark = ({
  place,
  emojiButton,
  onClose,
}: StepProps & { emojiButton: Place }) => (
  <CoachMark onClose={onClose}>
    <Spotlight place={place} style={styles.field}>
      <Paragraph1 aria-hidden color={gray40}>
        {DEFAULT_GROUP_ICON}
      </Paragraph1>
    </Spotlight>
    <Spotlight place={emojiButton}>
      <Emoji size={24}>{DEFAULT_GROUP_ICON}</Emoji>
    </Spotlight>
    <Bubble side="below" place={place} text={t('HABIT_GROUP_TUTORIAL_TEXT_1')} />
  </CoachMark>
)

export const MembersCoachMark = ({ place, onClose }: StepProps) => (
  <CoachMark onClose={onClose}>
    <Spotlight place={place}>
      <View style={styles.copy}>
        <MemberFrame>
          <AddButton isFirst onPress={onClose} />
        </MemberFrame>
      </View>
    </Spotlight>
    <Bubble side="above" place={place} text={t('HABIT_GROUP_TUTORIAL_TEXT_2')} />
  </CoachMark>
)

/** The last of three coach marks, or the only one for people who know groups but not the timer. */
export const TimerCoachMark = ({ place, isAlone, onClose }: StepProps & { isAlone: boolean }) => (
  <CoachMark onClose={onClose}>
    <Spotlight place={place}>
      <View style={styles.copy}>
        <TimerRow isOn isNew onFlip={onClose} onAsk={onClose} />
      </View>
    </Spotlight>
    <Bubble
      side="above"
      place={place}
      text={t(
        isAlone
          ? 'HABIT_GROUP_ONBOARDING_MODAL_STEP_3_LABEL_ROUTINE_GROUP_FORM'
          : 'HABIT_GROUP_ONBOARDING_MODAL_STEP_3_LABEL',
      )}
    />
  </CoachMark>
)

const styles = StyleSheet.create({
  field: { alignItems: 'flex-start', paddingHorizontal: 16 },
  copy: { alignSelf: 'stretch' },
})
