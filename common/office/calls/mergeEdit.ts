import { differing, differs } from '../../values/differing';
import { fingerprint } from '../../values/fingerprint';
import { holds } from '../../values/holds';
import { say } from '../words';
import { ApiError } from './ApiError';

const isBlank = (value: unknown) => value === undefined || value === null || value === '';
const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Forms trim texts and give null for blank ones, which the record may hold as they came. */
export function isAlike(one: unknown, other: unknown): boolean {
  if (!differs(one, other)) return true;
  if (isBlank(one) || isBlank(other)) return isBlank(one) && isBlank(other);
  if (isObject(one) && isObject(other))
    return Object.keys({ ...one, ...other }).every((name) => isAlike(one[name], other[name]));
  return holds(one, other) && holds(other, one);
}

/** What a person has changed: for services that take single fields. */
export const changesOf = <Body extends object>(opened: Body, edited: Body): Partial<Body> =>
  differing(edited, opened);

/**
 * By the record as the form opened it: what was sent last, or the record whose changes people have been told of.
 * Neither counts as a colleague's change at the next press: what was sent may have been stored although its answer got
 * lost, and what was told needs no second warning.
 */
const known = new Map<string, object>();

/** Called when the page has been read again. From then on the same values may come from a colleague. */
export const forgetEdits = () => known.clear();

/**
 * For services that want the whole record: what others have changed since it was opened stays. Where they have changed
 * the same, the save is refused with a text at that field; the form then has their value, and a second press counts.
 */
export function mergeEdit<Body extends object>(opened: Body, edited: Body, now: Body): Body {
  const changed = changesOf(opened, edited);
  const reading = fingerprint(opened);
  const last = known.get(reading) as Body | undefined;
  const disputed = Object.keys(changed).filter((name) => {
    const theirs = now[name as keyof Body];
    return ![opened, changed, last].some((one) => one && isAlike(theirs, one[name as keyof Body]));
  });
  known.set(reading, disputed.length > 0 ? now : edited);
  if (disputed.length > 0) {
    const message = say('changedMeanwhile');
    const details = Object.fromEntries(disputed.map((name) => [name, message]));
    throw new ApiError(409, { error: { message, code: 'changed_meanwhile', details } }, message);
  }
  return { ...now, ...changed };
}

/** An edit of a record that is sent as a whole: how its form began, and what it holds now. */
export interface Edit<Fields> {
  id: number;
  opened: Fields;
  edited: Fields;
}

/** For forms that hold some of a record's fields just as the service tells them. */
export function mergeFields<Fields extends object>(
  { opened, edited }: Pick<Edit<Fields>, 'opened' | 'edited'>,
  record: Fields | undefined,
): Fields {
  const names = Object.keys(opened) as (keyof Fields)[];
  const now = record && (Object.fromEntries(names.map((name) => [name, record[name]])) as Fields);
  return mergeEdit(opened, edited, now ?? opened);
}
