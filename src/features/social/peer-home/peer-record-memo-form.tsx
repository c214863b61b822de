import { useRef } from 'react'
import type { View } from 'react-native'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import { useRecordBarFocus } from '#/features/home/table/record-focus'
import { MemoPanel } from '#/ui/memo-panel'

const LONGEST_MEMO = 500

interface PeerRecordMemoFormProps {
  info: HomeTableItemInfo
  onRequestedClose(): void
}

/** Shows another person's note, read-only. */
export function PeerRecordMemoForm({ info, onRequestedClose }: PeerRecordMemoFormProps) {
  const panel = useRef<View>(null)
  useRecordBarFocus(panel, onRequestedClose)
  return (
    <MemoPanel
      ref={panel}
      title={info.title}
      memo={info.longMemo.slice(0, LONGEST_MEMO)}
      maxHeight={250}
      onRequestClose={onRequestedClose}
    />
  )
}
