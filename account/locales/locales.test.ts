import { readdirSync, readFileSync } from 'node:fs';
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

const QUOTED_KEY = new RegExp(
  `(['\`])(?:${Object.keys(en).join('|')})\\.(?:\\w|\\.|\\$\\{[^}]+\\})+\\1`,
  'g',
);

/** The quoted keys in the code. Keys that are built at run time contain a `${…}`. */
const usedKeys = readdirSync('account', { recursive: true, encoding: 'utf8' })
  .filter((file) => /\.tsx?$/.test(file) && !/^locales|\.(test|spec)\./.test(file))
  .flatMap((file) => readFileSync(`account/${file}`, 'utf8').match(QUOTED_KEY) ?? []);

test('every translation key that a page uses exists', () => {
  const known = outline(en).map((line) => line.split(' ')[0] ?? '');
  const missing = usedKeys.filter((quoted) => {
    const parts = quoted.slice(1, -1).split(/\$\{[^}]+\}/);
    const [start = '', ...rest] = parts;
    const end = rest.at(-1);
    return !known.some((key) =>
      end === undefined ? key === start : key.startsWith(start) && key.endsWith(end),
    );
  });
  expect(usedKeys.length).toBeGreaterThan(100);
  expect(missing).toEqual([]);
});
