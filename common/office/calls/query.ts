import { plainNumber } from '../../values/latinDigits';

type Value = string | number | boolean | readonly (string | number)[] | null | undefined;

/** Formatters for query parameters. Each returns the text, or undefined to leave the parameter out. */
const text = (value: Value) => (Array.isArray(value) ? value.join(',') : String(value));

/** Left out when empty, zero, false or absent. */
export const whenSet = (value: Value) =>
  !value || (Array.isArray(value) && value.length === 0) ? undefined : text(value);
/** For searches by name or number: a number is normalised, a name sent as it was typed. */
export const searched = (words: string | undefined) =>
  whenSet(words && (/\p{L}/u.test(words) ? words : plainNumber(words)));
/** Left out when null or absent; zero and the empty text are sent. */
export const whenNotNull = (value: Value) => (value == null ? undefined : text(value));
/** `1` when true, never sent as false. */
export const flag = (value: boolean | null | undefined, word = '1') => (value ? word : undefined);
/** For flags that are on by default: `0` when switched off. */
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
