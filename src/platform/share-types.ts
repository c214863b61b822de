export type SavePermission = 'granted' | 'denied' | 'blocked'
