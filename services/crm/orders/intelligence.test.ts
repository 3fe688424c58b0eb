import { expect, test } from 'vitest';
import { Store } from '../../core/store';
import { customerIntelligence, refreshCourierReport } from './intelligence';

const store = new Store();

test.each([
  ['01711000012', 'low', ['good_history_own', 'good_success_courier']],
  ['01711000013', 'elevated', ['elevated_fail_own', 'mid_success_courier']],
  ['01711000014', 'high', ['high_fail_own', 'returns_outweigh_own', 'low_success_courier']],
  ['01799999900', 'none', ['no_history']],
])('%s: the risk is %s', (phone, band, keys) => {
  const { signals } = customerIntelligence(store.company(1), phone);
  expect([signals.band, signals.items.map(({ key }) => key)]).toEqual([band, keys]);
});

test('a company without couriers still sees the customer’s deliveries from other companies', () => {
  const { my_company, network, courier } = customerIntelligence(store.company(2), '+880 1711-000012');
  expect(my_company.total).toBe(0);
  expect(network).toMatchObject({ total: 10, delivered: 9 });
  expect(courier).toEqual({ enabled: false, providers: [] });
});

test('refreshing loads the data of a courier that was unavailable', () => {
  const states = ({ providers }: { providers: { status: string }[] }) =>
    providers.map(({ status }) => status);
  const company = store.company(1);
  expect(states(customerIntelligence(company, '01711000012').courier)).toEqual(['ok', 'ok', 'unavailable']);
  expect(states(refreshCourierReport(company, '01711000012'))).toEqual(['ok', 'ok', 'ok']);
});
