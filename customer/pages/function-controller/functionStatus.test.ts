import { expect, test } from 'vitest';
import { findFunctions } from './functionStatus';

const FUNCTIONS = [
  { feature_key: 'menu.CONSUMER.ORDERS', name: 'Orders', name_bn: 'অর্ডার', status: 'on' },
  { feature_key: 'menu.CONSUMER.THREADS', name: 'Messages', name_bn: null, status: 'founder_only' },
] as const;

test.each([
  ['', null, ['Orders', 'Messages']],
  ['  consumer.ord ', null, ['Orders']],
  ['MESS', null, ['Messages']],
  ['অর্ডার', null, ['Orders']],
  ['', 'founder_only', ['Messages']],
  ['orders', 'founder_only', []],
  ['null', null, []],
])('searching for "%s" with the status %s finds %j', (search, status, names) => {
  expect(findFunctions(FUNCTIONS, search, status).map(({ name }) => name)).toEqual(names);
});
