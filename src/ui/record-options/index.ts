export {
  BasicRoutineRecordOptionToggle,
  TodoOptionToggle,
  TrackRoutineRecordOptionToggle,
} from './record-option-toggles'
