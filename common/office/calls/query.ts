import { plainNumber } from '../../values/latinDigits';

type Value = string | number | boolean | readonly (string | number)[] | null | undefined;

/** How a query parameter is sent: each gives its text, or nothing when it stays out. */
const text = (value: Value) => (Array.isArray(value) ? value.join(',') : String(value));

/** Left out when empty, zero, false or absent. */
export const whenSet = (value: Value) =>
  !value || (Array.isArray(value) && value.length === 0) ? undefined : text(value);
/** For searches by name or number: a number goes out as services know it, a name as it was typed. */
export const searched = (words: string | undefined) =>
  whenSet(words && (/\p{L}/u.test(words) ? words : plainNumber(words)));
/** Left out when null or absent; zero and the empty text are sent. */
export const whenNotNull = (value: Value) => (value == null ? undefined : text(value));
/** `1` when true, never sent as false. */
export const flag = (value: boolean | null | undefined, word = '1') => (value ? word : undefined);
/** For what is on by itself: `0` when switched off. */
export const unlessOn = (value = true) => (value ? undefined : '0');
export const trueFalse = (value: boolean | null | undefined) => (value == null ? undefined : String(value));
export const always = (value: Value) => text(value);

/** The query of an address, with its question mark; empty when no parameter is sent. */
export function buildQuery(parameters: Record<string, string | undefined>): string {
  const sent = Object.entries(parameters).filter(
    (entry): entry is [string, string] => entry[1] !== undefined,
  );
  return sent.length > 0 ? `?${new URLSearchParams(sent)}` : '';
}
