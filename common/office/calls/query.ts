import { plainNumber } from '../../values/latinDigits';

type Value = string | number | boolean | readonly (string | number)[] | null | undefined;

/** Formatters for query parameters. Each returns the text, or undefined to leave the parameter out. */
const text = (value: Value) => (Array.isArray(value) ? value.join(',') : String(value));

/** Omitted if empty, zero, false or undefined. */
export const whenSet = (value: Value) =>
  !value || (Array.isArray(value) && value.length === 0) ? undefined : text(value);
/** For searches by name or number: a number is normalised, a name sent as it was typed. */
export const searchTerm = (words: string | undefined) =>
  whenSet(words && (/\p{L}/u.test(words) ? words : plainNumber(words)));
/** Omitted if null or undefined; zero and the empty string are sent. */
export const whenNotNull = (value: Value) => (value == null ? undefined : text(value));
/** `1` if true, else omitted. */
export const flag = (value: boolean | null | undefined, word = '1') => (value ? word : undefined);
/** For flags that are on by default: `0` if off, else omitted. */
export const zeroWhenOff = (value = true) => (value ? undefined : '0');
export const trueFalse = (value: boolean | null | undefined) => (value == null ? undefined : String(value));
export const always = (value: Value) => text(value);

/** The query string with its question mark; empty without parameters. */
export function buildQuery(parameters: Record<string, string | undefined>): string {
  const sent = Object.entries(parameters).filter(
    (entry): entry is [string, string] => entry[1] !== undefined,
  );
  return sent.length > 0 ? `?${new URLSearchParams(sent)}` : '';
}
