/** The address book. Only some browsers have one, and they ask which contacts to share. */
import type { PermissionAnswer } from './permission-answer'

interface ContactPicker {
  select(properties: ['tel'], options: { multiple: true }): Promise<{ tel?: string[] }[]>
}

const getPicker = () => (navigator as { contacts?: ContactPicker }).contacts

export const hasContacts = (): boolean => getPicker() !== undefined

/** The picker itself asks for permission. */
export const getContactsPermission = async (): Promise<PermissionAnswer> => 'granted'

/** All phone numbers of all shared contacts. Null if the picker was closed without a choice. */
export async function readPhoneNumbers(): Promise<string[] | null> {
  const chosen = await getPicker()?.select(['tel'], { multiple: true })
  return chosen?.length ? chosen.flatMap(({ tel }) => tel ?? []) : null
}
