import { containsValues } from '../../values/containsValues';
import { differing, differs } from '../../values/differing';
import { fingerprint } from '../../values/fingerprint';
import { localize } from '../words';
import { ApiError } from './ApiError';

const isBlank = (value: unknown) => value === undefined || value === null || value === '';
const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Equal apart from how blanks are stored: forms trim texts and send null for empty ones. */
export function isEqualExceptBlanks(one: unknown, other: unknown): boolean {
  if (!differs(one, other)) return true;
  if (isBlank(one) || isBlank(other)) return isBlank(one) && isBlank(other);
  if (isObject(one) && isObject(other))
    return Object.keys({ ...one, ...other }).every((name) => isEqualExceptBlanks(one[name], other[name]));
  return containsValues(one, other) && containsValues(other, one);
}

/** Only the changed fields, for services that accept them alone. */
export const changesOf = <Body extends object>(opened: Body, edited: Body): Partial<Body> =>
  differing(edited, opened);

/**
 * Keyed by the record as the form opened it: the values that were sent last, or the record whose conflicts were
 * reported. Neither is a conflict at the next press: the former may have been stored although the response got lost,
 * and the latter needs no second warning.
 */
const acknowledged = new Map<string, object>();

/** Called when the page's data has been read again. From then on the same values may be a colleague's. */
export const forgetEdits = () => acknowledged.clear();

/**
 * A three-way merge for services that only accept the whole record: other people's changes since it was opened stay. If
 * they have changed the same field, it throws a conflict with a message for that field; a second press overwrites.
 */
export function mergeEdit<Body extends object>(opened: Body, edited: Body, now: Body): Body {
  const changed = changesOf(opened, edited);
  const key = fingerprint(opened);
  const last = acknowledged.get(key) as Body | undefined;
  const disputed = Object.keys(changed).filter((name) => {
    const theirs = now[name as keyof Body];
    return ![opened, changed, last].some(
      (one) => one && isEqualExceptBlanks(theirs, one[name as keyof Body]),
    );
  });
  acknowledged.set(key, disputed.length > 0 ? now : edited);
  if (disputed.length > 0) {
    const message = localize('changedMeanwhile');
    const details = Object.fromEntries(disputed.map((name) => [name, message]));
    throw new ApiError(409, { error: { message, code: 'changed_meanwhile', details } }, message);
  }
  return { ...now, ...changed };
}

/** The input of `mergeEdit`: the values with which the form was opened, and those that it holds now. */
export interface Edit<Fields> {
  id: number;
  opened: Fields;
  edited: Fields;
}

/** `mergeEdit` for forms whose fields have the record's own names and formats. */
export function mergeFields<Fields extends object>(
  { opened, edited }: Pick<Edit<Fields>, 'opened' | 'edited'>,
  record: Fields | undefined,
): Fields {
  const names = Object.keys(opened) as (keyof Fields)[];
  const now = record && (Object.fromEntries(names.map((name) => [name, record[name]])) as Fields);
  return mergeEdit(opened, edited, now ?? opened);
}
