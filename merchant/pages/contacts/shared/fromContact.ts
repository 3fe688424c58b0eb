import { FROM_LIST } from '../../../shared/BackLink';

/** Router state for the link to a contact's form, so that Back leads to the contact, whether it was saved or not. */
export const FROM_CONTACT = { ...FROM_LIST, isFromContact: true };
