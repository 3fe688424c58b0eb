import { FROM_LIST } from '../../../shared/BackLink';

/**
 * State of the link from a contact's page to its form. With it one step back leads to the contact again, whether or not
 * the form was saved.
 */
export const FROM_CONTACT = { ...FROM_LIST, isFromContact: true };
