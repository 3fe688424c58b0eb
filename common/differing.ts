const isSame = (one: unknown, other: unknown) =>
  Object.is(one, other) || JSON.stringify(one) === JSON.stringify(other);

/** The members of `one` that are not the same in `other`. */
export const differing = <Values>(one: Partial<Values>, other: Partial<Values>) =>
  Object.fromEntries(
    Object.entries(one).filter(([name, value]) => !isSame(value, other[name as keyof Values])),
  ) as Partial<Values>;
