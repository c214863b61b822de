import { useAtomValue } from 'jotai'
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { calibrateHighlightColor } from '#/assets/theme'
import { HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import type { OrganizeItemInfo } from '#/domain/home-table/organize-item'
import { isChallengeRoutine } from '#/domain/routines/routine-variant'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { NumberCell, TextCell } from '#/ui/cells'
import { gray80, lightYellow10, oliveGreen100, white } from '#/ui/colors'
import { TodoIcon } from '#/ui/icons'
import { Detail12Medium } from '#/ui/text-presets'

interface ItemRowProps {
  info: OrganizeItemInfo
  number?: number
  /** Replaces the number, for example with a group's arrow. */
  left?: ReactNode
  handle?: ReactNode
  isFirst: boolean
  isLast: boolean
  /** Draws the home table's green frame around the title. */
  isFramed?: boolean
}

function markTitle({ title, isSecret, routineVariant }: OrganizeItemInfo): string {
  if (isSecret) return `🔒 ${title}`
  return isChallengeRoutine(routineVariant) ? `🔥 ${title}` : title
}

/** A read-only row of the home table, without its record cell. */
export function OrganizeItemRowWithoutRecordCell({
  info,
  number,
  left,
  handle,
  isFirst,
  isLast,
  isFramed,
}: ItemRowProps) {
  const language = useAtomValue(languageAtom)
  const cell = {
    disabled: true,
    fontSize: 13,
    numberOfLines: 2,
    fontWeight: info.variant === HomeTableItemVariant.GroupOwner ? '600' : 'normal',
    isFirstRow: isFirst,
    isLastRow: isLast,
  } as const
  const ground = { backgroundColor: calibrateHighlightColor(info.highlightColor) || white }
  const startBadge = info.isFutureItem && info.startDate && (
    <Detail12Medium color={oliveGreen100} style={styles.badge}>
      {formatLocaleDateString(info.startDate, 'month_2_digit_day_2_digit', language)}
    </Detail12Medium>
  )

  return (
    <View style={styles.row}>
      <View style={styles.side}>
        {left ?? (
          <NumberCell disabled label={String(number ?? '')} isAlarmEnabled={info.isAlarmEnabled} />
        )}
      </View>
      <TextCell {...cell} text={info.occasion} style={[styles.occasion, ground]} />
      <TextCell
        {...cell}
        text={markTitle(info)}
        isHighlightBorder={isFramed}
        icon={
          info.variant === HomeTableItemVariant.Todo && (
            <TodoIcon width={20} height={20} fillColor={gray80} />
          )
        }
        rightBadge={startBadge}
        style={[styles.title, ground]}
      />
      {!isFramed && <View style={styles.side}>{handle}</View>}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexGrow: 1, flexShrink: 1, height: 52, flexDirection: 'row' },
  side: { width: 36, alignItems: 'center', justifyContent: 'center' },
  occasion: { flex: 3 },
  title: { flex: 7, marginLeft: -1 },
  badge: {
    paddingHorizontal: 4,
    borderRadius: 4,
    backgroundColor: lightYellow10,
    overflow: 'hidden',
  },
})
