import { expect, test } from 'vitest';
import { codesAfterDrop, sortBucketTabs, UPSELL_START, upsellParams } from './upsellView';

const bucket = (code: string) => ({ code, label_bn: code, is_system: true, active: true });
const queue = { code: 'Data_queue-1', label: 'Winter', sub_label: null, active: true };

test.each([
  ['all_cancel_order ordered re_orders mine', 'all_cancel_order ordered re_orders Data_queue-1 mine'],
  ['re_orders', 're_orders Data_queue-1'],
  ['ordered mine', 'Data_queue-1 ordered mine'],
])('the tabs for the buckets %s and a data queue are: %s', (buckets, strip) => {
  const tabs = sortBucketTabs(buckets.split(' ').map(bucket), [queue]);
  expect(tabs.map((tab) => ('queue' in tab ? tab.queue : tab.bucket).code).join(' ')).toBe(strip);
});

test('reordering the tabs keeps hidden buckets and ignores data queues', () => {
  const buckets = ['a', 'hidden', 'b', 'c'].map(bucket);
  expect(codesAfterDrop(['b', 'Data_queue-1', 'a', 'c'], buckets)).toEqual(['b', 'a', 'c', 'hidden']);
});

test('sends the date range and sorting only for re-orders', () => {
  const chosen = { ...UPSELL_START, date_range: 'today', sort: 'top' };
  expect(upsellParams(chosen)).toEqual({ bucket: 'all_cancel_order' });
  expect(upsellParams({ ...chosen, bucket: 're_orders' })).toEqual({
    bucket: 're_orders',
    date_range: 'today',
    sort: 'top',
  });
});
