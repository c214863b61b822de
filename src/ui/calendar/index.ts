export { BottomSheetModalWithCalendar } from './bottom-sheet-modal-with-calendar'
export { Calendar } from './calendar'
export { MonthHeader } from './month-header'
export { type CalendarDay, useCalendar } from './month-weeks'
