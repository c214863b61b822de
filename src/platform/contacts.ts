/** The address book. Only some browsers have one, and there the person chooses whom to share. */
import type { PermissionAnswer } from './permission-answer'

interface ContactPicker {
  select(properties: ['tel'], options: { multiple: true }): Promise<{ tel?: string[] }[]>
}

const getPicker = () => (navigator as { contacts?: ContactPicker }).contacts

export const hasContacts = (): boolean => getPicker() !== undefined

/** The picker is the question. */
export const getContactsPermission = async (): Promise<PermissionAnswer> => 'granted'

/** Every number of every contact; null when the picker was closed without a choice. */
export async function readPhoneNumbers(): Promise<string[] | null> {
  const chosen = await getPicker()?.select(['tel'], { multiple: true })
  return chosen?.length ? chosen.flatMap(({ tel }) => tel ?? []) : null
}
