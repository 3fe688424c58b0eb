import { fingerprint } from '../values/fingerprint';
import { newId } from '../values/newId';
import { forgetUnansweredRequests } from './unansweredRequests';

/**
 * The current person and company. Requests and typed values belong to them, as the page stays open when they change.
 */

let company = '';
/** Called when another company is opened: unanswered requests and typed values of the last one don't apply there. */
export function setCompany(opened: string): void {
  company = opened;
}

let person = '';
/** Called when another person uses the open page: unanswered requests of the last one don't apply to them. */
export function setPerson(name: string): void {
  person = name;
}

const signOutListeners: (() => void)[] = [forgetUnansweredRequests];
/** Registers a function that drops personal data at sign-out. */
export const onSignOut = (forget: () => void) => void signOutListeners.push(forget);

/** Called at sign-out. */
export function forgetPerson(): void {
  setPerson(newId());
  for (const forget of signOutListeners) forget();
}

/** The person and the company, as one text. */
export const currentOwner = () => `${person} ${company}`;

/** The company and the page. */
export const currentPlace = () => company + globalThis.location?.pathname;

/** A storage key for a form's data, different in each company. */
export const storageKeyFor = (form: unknown): string => company + fingerprint(form);
