import { expect, test } from 'vitest';
import bn from './bn';
import en from './en';

/** Each text's full key with the placeholders that the text has. */
function outline(texts: object, path = ''): string[] {
  return Object.entries(texts).flatMap(([key, value]) =>
    typeof value === 'string'
      ? [`${path}${key} ${(value.match(/{{\w+}}/g) ?? []).sort().join(' ')}`]
      : outline(value, `${path}${key}.`),
  );
}

test('Bengali has the texts and placeholders of English', () => {
  expect(outline(bn)).toEqual(outline(en));
});

test.each(['erpFeatures', 'crmFeatures', 'customerFeatures', 'tesselFeatures'] as const)(
  '%s lists as many lines in both languages',
  (key) => {
    expect(bn.accountHome[key].split('\n')).toHaveLength(en.accountHome[key].split('\n').length);
  },
);
