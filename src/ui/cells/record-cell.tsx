import type { ReactNode, Ref } from 'react'
import { StyleSheet, View } from 'react-native'
import { StarBurstLottie } from '#/assets/animations'
import { HomeTableItemStatus } from '#/domain/home-table/home-table-item'
import { isDisabledStatus, TIMER_PLAY_ICON_STRING } from '#/domain/home-table/record-cell'
import type { AnimationPlayer } from '#/ui/animation'
import { OneShotAnimation } from '#/ui/animation/one-shot-animation'
import { gray5, gray20, gray60, gray80, gray90, gray100 } from '#/ui/colors'
import { Dot } from '#/ui/dot'
import { ArrowRightTailIcon, PlayFillIcon } from '#/ui/icons'
import { Image } from '#/ui/image'
import { Paragraph5, Text, type TypographyWeight } from '#/ui/typography'
import { blockCorners, Cell, type CellProps } from './cell'
import { getCustomizedRecordIconImage, isCustomizedRecordIcon } from './record-icon'

interface BaseRecordCellProps extends CellProps {
  status: HomeTableItemStatus
  width?: number
}

/** Days that cannot be recorded are always disabled. */
const BaseRecordCell = ({ status, width, disabled, style, ...rest }: BaseRecordCellProps) => (
  <Cell
    {...rest}
    underlayColor={gray5}
    disabled={disabled || isDisabledStatus(status)}
    style={[styles.cell, { width }, style]}
  />
)

const EmojiLine = ({ children }: { children?: ReactNode }) => (
  <Text allowFontScaling={false} style={styles.emoji}>
    {children}
  </Text>
)

function RecordMark({ status, icon }: { status: HomeTableItemStatus; icon: string }) {
  if (icon === TIMER_PLAY_ICON_STRING)
    return <PlayFillIcon width={22} height={22} fillColor={gray90} />
  if (status === HomeTableItemStatus.success && isCustomizedRecordIcon(icon))
    return <Image source={getCustomizedRecordIconImage(icon)} style={styles.picture} />
  if (status === HomeTableItemStatus.success) return <EmojiLine>{icon}</EmojiLine>
  if (status === HomeTableItemStatus.rest) return <EmojiLine>💬</EmojiLine>
  if (status === HomeTableItemStatus.skip)
    return <ArrowRightTailIcon width={12} height={17} fillColor={gray60} />
  return <EmojiLine />
}

interface RecordCellProps extends BaseRecordCellProps {
  icon?: string
  longMemo?: string
  shortMemo?: string
  isFirstInRow?: boolean
  isLastInRow?: boolean
  fontWeight?: TypographyWeight
  starBurstLottieRef?: Ref<AnimationPlayer>
}

export function RecordCell({
  status,
  icon = '',
  longMemo,
  shortMemo,
  isFirstInRow = false,
  isLastInRow = false,
  fontWeight,
  starBurstLottieRef,
  style,
  ...rest
}: RecordCellProps) {
  return (
    <BaseRecordCell
      {...rest}
      status={status}
      style={[
        isFirstInRow ? styles.firstInBlock : styles.underAnother,
        blockCorners(isFirstInRow, isLastInRow),
        style,
      ]}
    >
      <View style={styles.content}>
        <RecordMark status={status} icon={icon} />
        {longMemo ? <Dot size={4} style={styles.memoDot} /> : null}
        {shortMemo ? (
          <Paragraph5
            color={gray80}
            fontWeight={fontWeight}
            textAlign="center"
            style={styles.shortMemo}
          >
            {shortMemo}
          </Paragraph5>
        ) : null}
      </View>
      {starBurstLottieRef && (
        <OneShotAnimation
          ref={starBurstLottieRef}
          source={StarBurstLottie}
          fit="cover"
          style={styles.starBurst}
        />
      )}
    </BaseRecordCell>
  )
}

const styles = StyleSheet.create({
  cell: { alignItems: 'center', zIndex: 9 },
  firstInBlock: { borderTopColor: gray20 },
  underAnother: { borderTopWidth: 0 },
  content: {
    minWidth: 30,
    minHeight: 40,
    margin: 3,
    alignItems: 'center',
    justifyContent: 'center',
  },
  emoji: {
    minWidth: 40,
    textAlign: 'center',
    fontSize: 15,
    lineHeight: 24,
    color: gray100,
  },
  picture: { width: 30, height: 30 },
  memoDot: { position: 'absolute', top: 2, right: 2 },
  // Wide letters wrap to a second line and stay within the cell.
  shortMemo: { minWidth: 30, maxWidth: 42, lineHeight: 14 },
  // 2.5 times the size of the cell, centred on it.
  starBurst: {
    position: 'absolute',
    top: '-75%',
    left: '-75%',
    width: '250%',
    height: '250%',
    zIndex: 1000,
    pointerEvents: 'none',
  },
})
