import { expect, test } from 'vitest';
import en from '../locales/en';
import { LANGUAGE_LOADERS } from './i18n';

type Tree = { [key: string]: string | Tree };

function flatten(tree: Tree, path = ''): [string, string][] {
  return Object.entries(tree).flatMap(([name, value]) =>
    typeof value === 'string'
      ? [[path + name, value] as [string, string]]
      : flatten(value, `${path}${name}.`),
  );
}

async function textsOf(language: string): Promise<Map<string, string>> {
  const loaded = await LANGUAGE_LOADERS[language]?.();
  return new Map(flatten(loaded?.default as Tree));
}
const placeholders = (text: string) => (text.match(/\{\{[^{}]*\}\}/g) ?? []).sort().join(' ');

/** Characters that are wrong in a language, but easily slip in from the keyboard of a similar one. */
const NOT_OF_THE_LANGUAGE: Record<string, RegExp> = {
  bn: /[०-९]/,
  es: /!/,
  ar: /[یکپچژگہھےٹڈڑں۔٠-٩۰-۹,?;]/,
  fa: /[يكةىہھےٹڈڑں۔٠-٩۰-۹,?;!]/,
  ur: /[يكهةى٠-٩۰-۹,?;!]/,
  hi: /[०-९!॥]/,
  id: /[!'’]/,
  ru: /!/,
  zh: /[,?;!０-９]/,
};

test.for(Object.keys(LANGUAGE_LOADERS))('%s matches the English keys and placeholders', async (language) => {
  const texts = await textsOf(language);
  // Bengali also has the texts of pages from older versions.
  const known = new Map([...(await textsOf('bn')), ...flatten(en as Tree)]);
  const faults: string[] = [];
  for (const [key, text] of texts) {
    const source = known.get(key);
    if (source === undefined) faults.push(`${key}: English has no such text`);
    else if (placeholders(source) !== placeholders(text)) faults.push(`${key}: placeholders of «${source}»`);
    if (!text || text !== text.trim() || text.includes('  ')) faults.push(`${key}: blanks`);
    // Untranslated texts keep their English punctuation.
    const translated = text !== source && /[^ -~]/.test(text);
    if (translated && NOT_OF_THE_LANGUAGE[language]?.test(text.replace(/\{\{.*?\}\}/g, '')))
      faults.push(`${key}: foreign sign in «${text}»`);
  }
  expect(faults).toEqual([]);
});

/** These stay English on purpose. */
const ENGLISH_ONLY = [
  'common.view',
  'nav.productSwitch',
  'payments.createAdvanceHint',
  'payments.createAdvancePending',
  'payments.invalidAmount',
];

test('Bengali has every English text', async () => {
  const bengali = await textsOf('bn');
  // A missing singular (`_one`) is fine, as the plural is used instead.
  const missing = flatten(en as Tree)
    .map(([key]) => key)
    .filter((key) => !bengali.has(key) && !bengali.has(key.replace(/_one$/, '')));
  expect(missing.sort()).toEqual(ENGLISH_ONLY);
});

test('five languages have the same translations, and Arabic has at least those', async () => {
  const keys = async (language: string) => [...(await textsOf(language)).keys()].sort();
  const common = await keys('es');
  for (const language of ['fa', 'ur', 'id', 'ru']) expect(await keys(language)).toEqual(common);
  const arabic = new Set(await keys('ar'));
  expect(common.filter((key) => !arabic.has(key))).toEqual([]);
});

test.for([
  ['bn', 'nav.orders', 'অর্ডার'],
  ['es', 'orders.title', 'Órdenes'],
  ['ar', 'nav.contacts', 'جهات الاتصال'],
] as const)('in %s the text %s reads %s', async ([language, key, name]) => {
  expect((await textsOf(language)).get(key)).toBe(name);
});
