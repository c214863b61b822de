import { Contact, ContactField, requestPermissionsAsync } from 'expo-contacts'
import { type PermissionAnswer, readPermission } from './permission-answer'

export const hasContacts = (): boolean => true

export const getContactsPermission = async (): Promise<PermissionAnswer> =>
  readPermission(await requestPermissionsAsync())

export async function readPhoneNumbers(): Promise<string[] | null> {
  const contacts = await Contact.getAllDetails([ContactField.PHONES])
  return contacts.flatMap(({ phones }) => phones ?? []).flatMap(({ number }) => number ?? [])
}
