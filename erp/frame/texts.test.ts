import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { TEXT_FILES } from './texts';

const FOLDER = 'public/erp/locales';

type Tree = { [key: string]: string | Tree };

function flatten(tree: Tree, path = ''): [string, string][] {
  return Object.entries(tree).flatMap(([name, value]) =>
    typeof value === 'string'
      ? [[path + name, value] as [string, string]]
      : flatten(value, `${path}${name}.`),
  );
}

const textsOf = (language: string, file: string) =>
  new Map(flatten(JSON.parse(readFileSync(`${FOLDER}/${language}/${file}`, 'utf8'))));
const placeholders = (text: string) => (text.match(/\{\{[^{}]*\}\}/g) ?? []).sort().join(' ');

test.for(readdirSync(FOLDER))('%s has the same texts and placeholders as English', (language) => {
  const faults: string[] = [];
  for (const file of readdirSync(`${FOLDER}/${language}`)) {
    const english = textsOf('en', file);
    const texts = textsOf(language, file);
    for (const key of english.keys()) if (!texts.has(key)) faults.push(`${file} ${key}: missing`);
    for (const [key, text] of texts) {
      // In languages with more than two plural forms, the key without a suffix covers the remaining ones.
      const source = english.get(key) ?? english.get(`${key}_other`);
      if (source === undefined) faults.push(`${file} ${key}: not in English`);
      else if (placeholders(source) !== placeholders(text)) faults.push(`${file} ${key}: placeholders`);
    }
  }
  expect(faults).toEqual([]);
});

test.for(readdirSync(FOLDER))('all files of %s are loaded, and no others', (language) => {
  const isWhole = language === 'en' || language === 'bn';
  const loaded = Object.entries(TEXT_FILES).filter(([, { isEverywhere }]) => isWhole || isEverywhere);
  expect(loaded.map(([name]) => `${name}.json`)).toEqual(readdirSync(`${FOLDER}/${language}`).sort());
});

test.for(readdirSync(FOLDER).filter((language) => language !== 'en'))(
  'no action has the same text as a status in %s',
  (language) => {
    const texts = textsOf(language, 'common.json');
    const within = (group: string) =>
      [...texts].filter(([key]) => key.startsWith(group)).map(([, text]) => text);
    const states = within('option.');
    expect(within('actions.').filter((text) => states.includes(text))).toEqual([]);
  },
);
