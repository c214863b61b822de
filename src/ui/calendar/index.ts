export { BottomSheetModalWithCalendar } from './bottom-sheet-modal-with-calendar'
export { Calendar } from './calendar'
export { type CalendarDay, useCalendar } from './month-weeks'
