export interface WidgetConfiguration {
  kind: string
  family: string
}
