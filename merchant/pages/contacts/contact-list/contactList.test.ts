import { expect, test } from 'vitest';
import type { ContactSubStatus } from '../../../api/sales/contacts';
import { CONTACTS_START, contactListParams } from './contactFilter';
import { stageTabs } from './stageTabs';
import { suggestCode } from './sub-statuses/suggestCode';

const status = (code: string, active = true) => ({ code, label_bn: `<${code}>`, active }) as ContactSubStatus;
const STATUSES = [
  status('all_contacts'),
  status('reseller'),
  status('eid'),
  status('winners'),
  status('supplier'),
  status('old', false),
];

test.each([
  ['', ['all_contacts', 'eid']],
  ['eid', ['all_contacts', 'eid']],
  ['customer', ['customer', 'reseller', 'winners']],
  ['winners', ['customer', 'reseller', 'winners']],
  ['all_vendors', ['all_vendors', 'supplier']],
])('the tabs shown for the sub-status "%s" are %j', (code, codes) => {
  expect(stageTabs(code, STATUSES).map((leaf) => leaf.code)).toEqual(codes);
});

test('the sub-status filter overrides the selected tab, and the default sorting is not sent', () => {
  expect(contactListParams({ ...CONTACTS_START, sub_status: 'customer' })).toMatchObject({
    sub_status_code: 'customer',
    ordering: '',
  });
  expect(
    contactListParams({
      ...CONTACTS_START,
      sub_status: 'customer',
      sub_status_code: 'dealer',
      ordering: 'full_name',
    }),
  ).toMatchObject({ sub_status_code: 'dealer', ordering: 'full_name' });
});

test.each([
  ['VIP Gold', [], 'vip_gold'],
  ['উইনার্স', [], 'status'],
  ['উইনার্স', ['status'], 'status_2'],
  ['VIP', ['vip', 'vip_2'], 'vip_2_3'],
])('suggests for the label %s, with %j taken, the code %s', (label, taken, code) => {
  expect(suggestCode(label, taken)).toBe(code);
});
