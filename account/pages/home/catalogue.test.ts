import { createInstance } from 'i18next';
import { expect, test } from 'vitest';
import type { LinkSuggestions } from '../../frame/accountRecord';
import type { TextKey } from '../../frame/i18n';
import en from '../../locales/en';
import { sampleAccount as account, sampleModule as module } from '../../shared/products/sampleRecords';
import { buildCatalogue, groupCatalogue } from './catalogue';

const english = createInstance();
void english.init({ lng: 'en', resources: { en: { translation: en } }, initAsync: false });
const t = (key: TextKey) => english.t(key, { defaultValue: '' });

const linked = (record: LinkSuggestions) =>
  buildCatalogue(record, t)
    .filter(({ state }) => state === 'linked')
    .map(({ key }) => key);

const listed = (record: LinkSuggestions, search = '', category: 'all' | 'personal' = 'all') =>
  groupCatalogue(buildCatalogue(record, t), { search, category }).map(({ items }) =>
    items.map(({ key }) => key),
  );

test('"My Apps" keeps its order and leaves out what is not available', () => {
  const modules = [
    module('b', { linked: true, category: 'other' as 'business' }),
    module('a', { linked: true }),
  ];
  const everything = { linked: true, available: true };
  expect(
    linked(
      account({ erp: { linked: true }, crm: everything, customer: everything, tessel: everything, modules }),
    ),
  ).toEqual(['erp', 'crm', 'customer', 'tessel', 'b', 'a']);
  expect(linked(account({ crm: { linked: true }, customer: { linked: true, available: false } }))).toEqual(
    [],
  );
});

test.each([
  [[], null],
  [[{ tenant_id: 7 }], { crm: 7 }],
  [[{ tenant_id: 7 }, { tenant_id: 8 }], 'product-page'],
])('the CRM with the workspaces %j opens %j', (workspaces, target) => {
  const links = workspaces.map((link) => ({ ...link, company_name: '', tenant_code: '' }));
  const crm = buildCatalogue(account({ crm: { linked: true, available: true, links } }), t)[1];
  expect(crm?.opens).toEqual(target);
});

test('"All" sorts modules after the built-in products, and lists no unknown category', () => {
  const modules = [
    module('zinc'),
    module('alum'),
    module('early', { sort_order: -1 }),
    module('x', { category: 'y' as 'business' }),
  ];
  expect(listed(account({ modules }))).toEqual([
    ['erp', 'crm', 'early', 'alum', 'zinc'],
    ['customer', 'tessel'],
  ]);
});

test.each([
  [' CRM ', [['crm']]],
  ['relationships', [['crm']]],
  ['crm order', [['crm']]],
  ['nothing like it', []],
])('searching for "%s" lists only matching products', (search, found) => {
  expect(listed(account(), search)).toEqual(found);
});

test('the filter and the search apply together', () => {
  expect(listed(account(), 'order', 'personal')).toEqual([['customer']]);
});
