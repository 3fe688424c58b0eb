import { fingerprint } from '../values/fingerprint';

export const differs = (one: unknown, other: unknown): boolean =>
  !Object.is(one, other) && fingerprint(one) !== fingerprint(other);

/** The members of `one` that are not the same in `other`. */
export const differing = <Values>(one: Partial<Values>, other: Partial<Values>) =>
  Object.fromEntries(
    Object.entries(one).filter(([name, value]) => differs(value, other[name as keyof Values])),
  ) as Partial<Values>;
