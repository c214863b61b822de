import { type ComponentType, useRef, useState } from 'react'
import { Modal, StyleSheet, View } from 'react-native'
import { HomeTimeFilter } from '#/domain/home-table/home-table-item'
import { measure } from '#/features/home/table/measure'
import { type TranslationKey, t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { formatBoolean } from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'
import type { Measures } from '#/store/slices/onboarding'
import { gray20, gray50, gray80, LIGHT_COLORS, white } from '#/ui/colors'
import { ArrowThickIcon } from '#/ui/icons'
import type { IconProps } from '#/ui/icons/icon'
import { ClockIcon, DayIcon, MorningIcon, NightIcon } from '#/ui/icons/later'
import { Pressable } from '#/ui/pressable'
import { Touchable } from '#/ui/touchable'
import { Headline6 } from '#/ui/typography'

interface Look {
  label: TranslationKey
  Icon: ComponentType<IconProps>
  /** The button's background while this time is chosen. Default: none. */
  background?: string
  /** The colour of the chosen entry in the list. */
  choiceColor: string
}

const looks: Record<HomeTimeFilter, Look> = {
  [HomeTimeFilter.Morning]: {
    label: 'TIME_FILTER_ROW_BUTTON_MORNING',
    Icon: MorningIcon,
    background: '#FBCF35',
    choiceColor: '#FBCF35',
  },
  [HomeTimeFilter.Day]: {
    label: 'TIME_FILTER_ROW_BUTTON_DAY',
    Icon: DayIcon,
    background: '#12CBC4',
    choiceColor: '#73E2E2',
  },
  [HomeTimeFilter.Night]: {
    label: 'TIME_FILTER_ROW_BUTTON_NIGHT',
    Icon: NightIcon,
    background: '#B096F9',
    choiceColor: '#B096F9',
  },
  [HomeTimeFilter.All]: {
    label: 'TIME_FILTER_ROW_BUTTON_ALL',
    Icon: ClockIcon,
    choiceColor: gray80,
  },
}
const choices = Object.keys(looks) as HomeTimeFilter[]

interface TimeFilterButtonProps {
  time: HomeTimeFilter
  onPressTime(time: HomeTimeFilter): void
  /** For another person's table. */
  readonly?: boolean
}

export function TimeFilterButton({ time, onPressTime, readonly = false }: TimeFilterButtonProps) {
  const face = useRef<View>(null)
  const [place, setPlace] = useState<Measures | null>(null)
  const { label, Icon, background } = looks[time]
  const color = background ? LIGHT_COLORS.white : gray50

  const open = async () => {
    trackEvent({
      eventName: EventNames.press_time_filter,
      data: { isMe: formatBoolean(!readonly) },
    })
    setPlace(await measure(face.current))
  }
  const close = () => setPlace(null)

  return (
    <>
      <Touchable
        ref={face}
        aria-label={t(label)}
        aria-expanded={place !== null}
        onPress={open}
        style={[styles.face, background ? { backgroundColor: background } : styles.plain]}
      >
        <Icon width={20} height={20} fillColor={color} />
        <View style={{ transform: [{ rotate: place ? '-90deg' : '90deg' }] }}>
          <ArrowThickIcon width={12} height={12} fillColor={color} />
        </View>
      </Touchable>
      <Modal
        visible={place !== null}
        aria-label={t('CHANGE_TIME_FILTER_SCREEN_TITLE')}
        transparent
        statusBarTranslucent
        onRequestClose={close}
      >
        {place && (
          <View
            role="radiogroup"
            style={[styles.list, { left: place.pageX, top: place.pageY + place.height + 3 }]}
          >
            {choices.map(choice => (
              <Choice
                key={choice}
                choice={choice}
                isCurrent={choice === time}
                onPress={() => {
                  close()
                  onPressTime(choice)
                }}
              />
            ))}
          </View>
        )}
        {/* Comes after the list, so that the first choice gets the focus. */}
        <Pressable
          role="button"
          aria-label={t('COMMON_CLOSE')}
          onPress={close}
          style={StyleSheet.absoluteFill}
        />
      </Modal>
    </>
  )
}

interface ChoiceProps {
  choice: HomeTimeFilter
  isCurrent: boolean
  onPress(): void
}

function Choice({ choice, isCurrent, onPress }: ChoiceProps) {
  const { label, Icon, choiceColor } = looks[choice]
  const color = isCurrent ? choiceColor : gray20
  return (
    <Touchable
      role="radio"
      aria-checked={isCurrent}
      aria-label={t(label)}
      onPress={onPress}
      style={styles.choice}
    >
      {choice === HomeTimeFilter.All ? (
        <Headline6 color={color}>OFF</Headline6>
      ) : (
        <Icon width={18} height={18} fillColor={color} />
      )}
    </Touchable>
  )
}

const styles = StyleSheet.create({
  face: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    minHeight: 36,
    paddingHorizontal: 8,
    borderRadius: 5,
  },
  plain: { borderWidth: 1, borderColor: gray20, backgroundColor: white },
  list: {
    position: 'absolute',
    zIndex: 1,
    borderRadius: 5,
    backgroundColor: white,
    overflow: 'hidden',
  },
  choice: {
    minWidth: 52,
    minHeight: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 0.5,
    borderColor: gray20,
    backgroundColor: white,
  },
})
