/** On phones, all files are part of the installation. */
export function useOfflineStock(): void {}
