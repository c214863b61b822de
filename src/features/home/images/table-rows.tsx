import { isGroupMarker } from '#/domain/home-table/home-table'
import { getIsFirst, getIsLast } from '#/domain/home-table/organize'
import { Gap } from '#/features/home/table/panel'
import type { HomeTableRowProps } from '#/features/home/table/row-props'
import { StoredHomeTableRow } from '#/features/home/table/stored-row'
import type { useHomeTableData } from '#/features/home/table/use-home-table-data'

export type DayTable = ReturnType<typeof useHomeTableData>

interface TableRowsProps extends Partial<Omit<HomeTableRowProps, 'info'>> {
  table: DayTable
  /** Draws only these entries, as a table of their own. Default: all. */
  entries?: readonly string[]
}

/** The day's rows, read-only. */
export const TableRows = ({
  table: { homeTableDataIds, sequenceById, hasGroups, foldingInfo },
  entries = homeTableDataIds,
  ...rest
}: TableRowsProps) =>
  entries.map((entry, index) =>
    isGroupMarker(entry) ? (
      // biome-ignore lint/suspicious/noArrayIndexKey: group markers have no id
      <Gap key={`${entry} ${index}`} entries={entries} index={index} />
    ) : (
      <StoredHomeTableRow
        key={entry}
        id={entry}
        seq={sequenceById[entry]}
        isFirst={getIsFirst(index, entries)}
        isLast={getIsLast(index, entries)}
        isFolded={foldingInfo[entry] === true}
        shouldHighlightBorder={!hasGroups}
        {...rest}
      />
    ),
  )
