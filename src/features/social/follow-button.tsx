import { StyleSheet } from 'react-native'
import { t } from '#/localization/translation'
import { useAppSelector } from '#/store/hooks'
import { gray10, gray100, routineGreen60, white } from '#/ui/colors'
import { CheckIcon } from '#/ui/icons/later'
import { Touchable } from '#/ui/touchable'
import { Paragraph2 } from '#/ui/typography'
import { isFollowing } from './following'

interface FollowButtonProps {
  peer: { userUid: string; nickname: string }
  onPress(): void
}

export function FollowButton({ peer, onPress }: FollowButtonProps) {
  const isOn = useAppSelector(state => isFollowing(state, peer.userUid))
  const label = t(isOn ? 'PROFILE_FOLLOWING_BUTTON' : 'PROFILE_FOLLOW_BUTTON')
  return (
    <Touchable
      countsOnce
      aria-label={`${label}, ${peer.nickname}`}
      onPress={onPress}
      style={[styles.button, { backgroundColor: isOn ? gray10 : routineGreen60 }]}
    >
      <Paragraph2 fontWeight="600" color={isOn ? gray100 : white} numberOfLines={1}>
        {label}
      </Paragraph2>
      {isOn && <CheckIcon width={16} height={16} fillColor={gray100} />}
    </Touchable>
  )
}

const styles = StyleSheet.create({
  button: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingVertical: 7.5,
    borderRadius: 8,
  },
})
