import { expect, test } from 'vitest';
import { always, buildQuery, flag, searchTerm, trueFalse, whenNotNull, whenSet, zeroWhenOff } from './query';

test('each helper decides which values appear in the query', () => {
  const sent = (value: number | string | boolean | null | undefined) =>
    buildQuery({ set: whenSet(value), present: whenNotNull(value), always: always(value ?? '') });
  expect(sent(0)).toBe('?present=0&always=0');
  expect(sent('')).toBe('?present=&always=');
  expect(sent(null)).toBe('?always=');
  expect(sent('a b')).toBe('?set=a+b&present=a+b&always=a+b');

  expect(
    buildQuery({ a: whenSet(''), b: whenSet(false), c: flag(false), d: zeroWhenOff(), e: trueFalse(null) }),
  ).toBe('');
  expect(buildQuery({ a: flag(true), b: zeroWhenOff(false), c: trueFalse(false), d: whenSet([1, 2]) })).toBe(
    '?a=1&b=0&c=false&d=1%2C2',
  );
});

test('a search converts phone numbers to Latin digits, and leaves names as typed', () => {
  expect(
    ['০১৭১২-৩৪৫ ৬৭৮', '\u202a०१७१२\u202c', '01712\u2011345\u00a0678', '٠١٧١٢', '۰۱۷۱۲', 'মধু ৫০০', ''].map(
      searchTerm,
    ),
  ).toEqual(['01712-345 678', '01712', '01712-345 678', '01712', '01712', 'মধু ৫০০', undefined]);
});
