/** The time is local, such as "07:30"; the last text is that of the button which ends it. */
export type SoundAlarm = [title: string, time: string, type: string, stopLabel: string]
