import { fingerprint } from '../values/fingerprint';
import { newId } from '../values/newId';
import { forgetDoubts } from './pressesInDoubt';

/** Whose presses and typed words are whose, on a page that stays while companies and people change. */

let company = '';
/** Said when another company is opened: what was typed or pressed before is not meant there. */
export function workIn(opened: string): void {
  company = opened;
}

let person = '';
/** Said where the page stays while people change: what one has pressed is not done for the next. */
export function pressesBelongTo(name: string): void {
  person = name;
}

const forgetters: (() => void)[] = [forgetDoubts];
/** For what a page holds of somebody who may sign out. */
export const onSignOut = (forget: () => void) => void forgetters.push(forget);

/** Said when somebody signs out. */
export function forgetPresses(): void {
  pressesBelongTo(newId());
  for (const forget of forgetters) forget();
}

/** The person and the company, as one text. */
export const whose = () => `${person} ${company}`;

/** Where a press is made. */
export const currentPlace = () => company + globalThis.location?.pathname;

/** A name for what is kept of a form: in another company the same form is another one. */
export const nameHere = (form: unknown): string => company + fingerprint(form);
