import { useAtomValue } from 'jotai'
import type { Ref } from 'react'
import { StyleSheet, View } from 'react-native'
import { commonImages } from '#/assets/images'
import type { HomeTimeFilter } from '#/domain/home-table/home-table-item'
import { capitalize } from '#/domain/texts'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { setInert } from '#/platform/inert'
import { useAppSelector } from '#/store/hooks'
import { isLightTheme, white } from '#/ui/colors'
import { Image } from '#/ui/image'
import { Headline6 } from '#/ui/typography'
import { type DayTable, TableRows } from './table-rows'
import { TimeFilterButton } from './time-filter-button'

interface TablePictureProps {
  ref: Ref<View>
  table: DayTable
  /** Default: the whole table. */
  entries?: readonly string[]
  time: HomeTimeFilter
}

const PICTURE_WIDTH = 375

/** The view that is captured as a picture. It is rendered off-screen and cannot be focused. */
export function TablePicture({ ref, table, entries, time }: TablePictureProps) {
  const language = useAtomValue(languageAtom)
  const selectedDate = useAppSelector(({ home }) => home.selectedDate)
  return (
    <View ref={view => setInert(view, true)} aria-hidden style={styles.place}>
      <View ref={ref} collapsable={false} style={styles.picture}>
        <View style={styles.header}>
          <View style={styles.title}>
            <Headline6>
              {capitalize(
                formatLocaleDateString(selectedDate, 'numeric_year_short_month', language),
              )}
            </Headline6>
            <Image
              source={isLightTheme ? commonImages.logoIcon : commonImages.logoDarkIcon}
              contentFit="contain"
              style={styles.logo}
            />
          </View>
          <TimeFilterButton time={time} onPressTime={() => {}} readonly />
        </View>
        <TableRows
          table={table}
          entries={entries}
          occasionDisabled
          titleDisabled
          recordCellDisabled
        />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  place: { position: 'absolute', top: 0, left: -2 * PICTURE_WIDTH, pointerEvents: 'none' },
  picture: {
    width: PICTURE_WIDTH,
    minHeight: PICTURE_WIDTH,
    paddingBottom: 14,
    backgroundColor: white,
  },
  header: { gap: 13, padding: 14 },
  title: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  logo: { width: 60, height: 25 },
})
