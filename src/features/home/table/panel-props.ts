/** What the Home screen hands to the panel of either tab. */
export interface HomeTablePanelProps {
  /** A pull on the list. */
  onRefresh(): void
  refreshing: boolean
  /** The person has confirmed that the whole account's rest ends now. */
  onFinishUserRest(): void
}
