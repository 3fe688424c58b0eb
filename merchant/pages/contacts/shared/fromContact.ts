import { FROM_LIST } from '../../../shared/BackLink';

/** Goes, as its state, with the link from a contact's page to its form: saved or not, one step back leads there again. */
export const FROM_CONTACT = { ...FROM_LIST, isFromContact: true };
