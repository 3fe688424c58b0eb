import { expect, it } from 'vitest';
import { ipDetails } from './ipDetails';

const words = { orders: 'orders (24h)', orderBurst: 'Order burst', blockedAttempt: 'Blocked retry' };
const inactiveIp = {
  ip: '203.0.113.42',
  order_count_24h: 0,
  last_event_kind: '',
  blocked: false,
  blocked_reason: '',
  platform_blocked: false,
};

it.each([
  [{}, ''],
  [{ order_count_24h: 3 }, '3 orders (24h)'],
  [{ last_event_kind: 'order_burst' }, 'Order burst'],
  [{ order_count_24h: 7, last_event_kind: 'login_probe' }, '7 orders (24h) · Blocked retry'],
  [{ blocked: true, blocked_reason: 'Fake orders' }, ' · Fake orders'],
  [{ order_count_24h: 3, blocked: false, blocked_reason: 'Fake orders' }, '3 orders (24h)'],
])('describes %o as "%s"', (activity, line) => {
  expect(ipDetails({ ...inactiveIp, ...activity }, words)).toBe(line);
});
