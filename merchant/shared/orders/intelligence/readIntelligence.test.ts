import { expect, test } from 'vitest';
import type { CourierProvider, CustomerIntelligence } from '../../../api/orders/customerIntelligence';
import { courierFigures, readIntelligence } from './readIntelligence';

const provider = (key: string, stats?: CourierProvider['stats'], status = 'ok'): CourierProvider => ({
  key,
  display: key,
  status,
  stats,
});

test.each<[string, CourierProvider['stats'], string[]]>([
  [
    'counts',
    { orders: 21, delivered: 18, cancelled_returned: 0, success_rate: 86 },
    ['21', '18', '0', '86%'],
  ],
  [
    'ratios and a rating',
    { rating: 'very_good', ecosystem: { delivery_ratio: 91.5, cancellation_ratio: 0 } },
    ['—', '91.5%', '0%', 'very good'],
  ],
  ['a rate and a rating', { success_rate: 0, rating: 'poor' }, ['—', '—', '—', '0%']],
  ['nothing', {}, ['—', '—', '—', '—']],
])('shows the figures of a courier that returns %s', (_, stats, figures) => {
  expect(Object.values(courierFigures(provider('x', stats)))).toEqual(figures);
});

const signal = (key: string) => ({ key, severity: 'info' });
const own = { total: 0, delivered: 0, cancelled: 0, returned: 0, in_progress: 0 };

test.each<[string, CustomerIntelligence, Partial<ReturnType<typeof readIntelligence>>]>([
  [
    'only hidden signals',
    {
      signals: { band: 'none', items: [signal('high_fail_own')] },
      courier: { enabled: true, providers: [] },
    },
    { isEmpty: true, signals: [], band: null, hasCouriers: false },
  ],
  ['a customer without orders', { my_company: own }, { isEmpty: false }],
  [
    'disabled couriers',
    { courier: { enabled: false, providers: [provider('a', {})] } },
    { isEmpty: true, hasCouriers: false, reporting: [], silent: [] },
  ],
  [
    'couriers with and without a response',
    {
      courier: { enabled: true, providers: [provider('a', {}), provider('b'), provider('c', {}, 'late')] },
      signals: { band: 'high', items: [signal('no_history')] },
    },
    {
      reporting: [provider('a', {})],
      silent: [provider('b'), provider('c', {}, 'late')],
      band: 'high',
      signals: [signal('no_history')],
    },
  ],
])('summarizes the customer data: %s', (_, record, expected) => {
  expect(readIntelligence(record)).toMatchObject(expected);
});
