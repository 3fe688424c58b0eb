import { describe, expect, it, test } from 'vitest';
import { readView, writeView } from '../../../../common/office/table/addressView';
import { HUB_PAGE_SIZES } from '../../../api/orders/orderHub';
import {
  changeView,
  clearFilters,
  HUB_START,
  type HubView,
  hasFilters,
  hubListParams,
  normalizeView,
} from './hubView';

const read = (address: string) => normalizeView(readView(address, HUB_START, HUB_PAGE_SIZES.offered));
const write = (view: HubView) => writeView(view, HUB_START);

describe('URL of the order hub', () => {
  test.each([
    ['', '', { workflow: 'raw', column: '', ordering: '-placed_at', page_size: 50 }],
    ['workflow=approved', 'workflow=approved', { column: '' }],
    ['column=processing&ordering=-placed_at&page_size=50', '', { column: '' }],
    ['workflow=elsewhere', '', { workflow: 'raw' }],
    // The assignment and the recycle bin belong to the order queue.
    [
      'workflow=approved&unassigned=1&assigned=1&recycled=1',
      'workflow=approved',
      { unassigned: false, assigned: false, recycled: false },
    ],
    ['page_size=30', '', { page_size: 50 }],
    ['page_size=200', 'page_size=200', { page_size: 200 }],
    ['column=hold&sub=IC_hold', 'column=hold', {}],
    ['duplicates_scope=workflow', '', {}],
    ['show_duplicates=1', 'show_duplicates=1&duplicates_scope=column', {}],
    ['recycled=1&column=all&q=a+b', 'column=all&q=a+b&recycled=1', { recycled: true, q: 'a b' }],
  ] as [string, string, Partial<HubView>][])('"%s" is normalised to "%s"', (address, canonical, members) => {
    expect(read(address)).toMatchObject(members);
    expect(write(read(address))).toBe(canonical);
  });

  it('keeps all parameters', () => {
    const address =
      'column=incomplete&q=017&source=WOOCOMMERCE&placed_at_gte=2026-01-01&placed_at_lte=2026-01-02&' +
      'status_updated_at_gte=2026-01-03&status_updated_at_lte=2026-01-04&show_duplicates=1&' +
      'duplicates_scope=workflow&assigned=1&sub=IC_hold&ordering=grand_total&page_size=25';
    expect(write(read(address))).toBe(address);
  });
});

test.each([
  ['', { column: 'hold' }, 'column=hold'],
  ['column=hold', { column: 'processing' }, ''],
  [
    'show_duplicates=1',
    { column: 'incomplete' },
    'column=incomplete&show_duplicates=1&duplicates_scope=workflow',
  ],
  [
    'column=incomplete',
    { show_duplicates: true },
    'column=incomplete&show_duplicates=1&duplicates_scope=workflow',
  ],
  // The scope can still be limited to the column.
  [
    'column=incomplete&show_duplicates=1&duplicates_scope=workflow',
    { show_duplicates: true, duplicates_scope: 'column' },
    'column=incomplete&show_duplicates=1&duplicates_scope=column',
  ],
  ['column=incomplete&sub=IC_hold', { column: 'hold' }, 'column=hold'],
  ['unassigned=1&column=hold', { recycled: true }, 'column=all&recycled=1'],
  ['column=all&recycled=1', { recycled: false }, ''],
  ['column=all&recycled=1', { column: 'all' }, 'column=all'],
  ['column=all&recycled=1', { assigned: true }, 'column=all&assigned=1'],
  ['unassigned=1', { assigned: true }, 'assigned=1'],
  ['assigned=1', { unassigned: true }, 'unassigned=1'],
  ['workflow=approved', { unassigned: true }, 'workflow=approved&unassigned=1'],
] as [string, Partial<HubView>, string][])(
  'changing the view "%s" by %o leads to "%s"',
  (before, change, after) => {
    expect(write(changeView(read(before), change))).toBe(after);
  },
);

test.each([
  [{ ids: [3, 2] }, [3, 2]],
  [{ page_size: 200 }, [1]],
  [{ column: 'processing' }, [1]],
  [{ unassigned: true }, []],
  [{ ids: [] }, []],
] as [Partial<HubView>, number[]][])('after the change %o the selected ids are %j', (change, ids) => {
  expect(changeView({ ...read(''), ids: [1] }, change).ids).toEqual(ids);
});

test.each([
  ['workflow=approved&column=all&ordering=grand_total&page_size=200', false],
  ['column=all&recycled=1', false],
  ['q=017', true],
  ['status_updated_at_lte=2026-01-01', true],
  ['unassigned=1', true],
  ['column=incomplete&sub=IC_hold', true],
])('the URL "%s" has filters: %s', (address, filters) => {
  expect(hasFilters(read(address))).toBe(filters);
});

test('clearing the filters keeps the column and the recycle bin', () => {
  const view = read('column=all&recycled=1&q=017&source=DIRECT&show_duplicates=1&page_size=25');
  expect(write(clearFilters(view))).toBe('column=all&recycled=1');
});

test('requests the open column, or all columns in the recycle bin', () => {
  expect(hubListParams(read('workflow=approved'))).toMatchObject({
    workflow_code: 'approved',
    workflow_column_key: 'approved',
  });
  expect(hubListParams(read('column=hold&recycled=1'))).toMatchObject({
    workflow_column_key: 'all',
    recycled: true,
  });
});
