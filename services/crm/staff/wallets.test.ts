import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { today } from '../../../common/values/days';
import { dayFromNow, isoTime } from '../../core/days';
import { Store } from '../../core/store';
import { setStatus } from '../orders/changes';
import { addItems } from '../orders/orderEdits';
import { placeOrder } from '../orders/ordering';
import { EMPTY_AREA } from '../sales/contacts';
import { attendanceMonth } from './attendance';
import { addRate, setRateActive } from './commissionRecords';
import {
  allCommissions,
  type CommissionStatus,
  commissionRates,
  decide,
  isActive,
  netAmountOf,
  PAYOUT_DELAY_MS,
} from './commissions';
import { hire } from './staff';
import { salaries, workingStaff } from './staffRecords';
import {
  adjustments,
  balanceOf,
  closeWithdrawal,
  requestWithdrawal,
  totalsOf,
  transactionsOf,
} from './wallets';

const MANAGER = 1;

let company: ReturnType<Store['company']>;
beforeEach(() => {
  company = new Store().company(1);
});
afterEach(() => void vi.useRealTimers());

const shown = (userId: number) =>
  transactionsOf(company, userId).map(({ amount, reason, created_at }) => [created_at, reason, amount]);

test('no wallet was ever negative, and its balance is the earnings minus the withdrawals', () => {
  for (const { user_id } of workingStaff(company)) {
    const { balance, earned, drawn } = totalsOf(company, user_id);
    expect(balance).toBeCloseTo(earned - drawn);
    expect(Math.min(0, ...transactionsOf(company, user_id).map((one) => one.balance))).toBe(0);
  }
});

test('a withdrawal request reserves its amount, and a rejected one releases it', () => {
  const bonus = { id: 99, user_id: MANAGER, type: 'credit', reason: '', created_at: isoTime(0) } as const;
  company.get(adjustments).push({ ...bonus, amount: 49.9995 });
  const ask = (amount: number) => requestWithdrawal(company, MANAGER, { amount, method: null, note: '' });
  const before = totalsOf(company, MANAGER);
  const { id } = ask(600);
  expect(totalsOf(company, MANAGER)).toEqual({
    earned: before.earned,
    drawn: before.drawn + 600,
    balance: before.balance - 600,
  });
  expect(() => ask(600)).toThrow('still open');
  closeWithdrawal(company, id, 'rejected');
  expect(totalsOf(company, MANAGER)).toEqual(before);
  expect(() => closeWithdrawal(company, id, 'paid')).toThrow('from rejected');
  expect(() => ask(before.balance + 1)).toThrow('so much');
  const shown = Number(before.balance.toFixed(2));
  expect(ask(shown)).toMatchObject({ amount: shown });
});

test('a paid commission stays when its rate is disabled, and is reversed by a return', () => {
  const find = (status: CommissionStatus) =>
    allCommissions(company).find(
      (one) => one.status === status && one.order.status_code === 'shipped' && one.kind !== 'cross_sell',
    );
  const due = find('provisional');
  if (!due) throw new Error('No order of the samples is on its way with a commission');
  const { employee, order } = due;
  const before = shown(employee);
  const now = () => allCommissions(company).find(({ id, kind }) => id === due.id && kind === due.kind);

  expect(decide(company, due, 'paid', MANAGER)).toBe(false);
  expect(decide(company, due, 'approved', MANAGER)).toBe(true);
  expect(shown(employee)).toEqual(before);
  const approved = now();
  expect(approved && decide(company, approved, 'paid', MANAGER)).toBe(true);
  const paid = [...before, [expect.any(String), 'commission_paid', netAmountOf(due)]];
  expect(shown(employee)).toEqual(paid);
  expect(Date.now() - Date.parse(transactionsOf(company, employee).at(-1)?.created_at ?? '')).toBeLessThan(
    5000,
  );

  for (const { id } of company.get(commissionRates)) setRateActive(company, id, false);
  expect(shown(employee)).toEqual(paid);
  expect(now()).toMatchObject({ status: 'paid', gross: due.gross });

  due.line.returned_qty = due.line.qty / 2;
  setStatus(company, order, 'partial_return', { user: null, via: 'test' });
  expect(shown(employee)).toEqual([
    ...paid,
    [expect.any(String), 'commission_reversal', -netAmountOf(due) / 2],
  ]);
  expect(now()).toMatchObject({ status: 'paid', deduction: due.gross / 2 });
  setStatus(company, order, 'returned', { user: null, via: 'test' });
  expect(shown(employee)).toEqual([...paid, [expect.any(String), 'commission_reversal', -netAmountOf(due)]]);
  expect(now()).toMatchObject({ status: 'adjusted_for_return', deduction: due.gross });
});

test('a new commission rate replaces the old one until that is enabled again', () => {
  const counted = () =>
    company
      .get(commissionRates)
      .filter((rate) => rate.kind === 'cross_sell' && rate.product_id === 1 && isActive(rate))
      .map(({ employee_user_id, amount }) => [employee_user_id, amount]);
  addRate(company, { kind: 'cross_sell', product_id: 1, employee_user_id: null, pct: null, amount: 33 });
  expect(counted()).toEqual([
    [3, 20],
    [null, 33],
  ]);
  setRateActive(company, 1, true);
  expect(counted()).toEqual([
    [null, 15],
    [3, 20],
  ]);
});

test('the seller gets the commission, no matter who approves or packs the order', () => {
  const [seller, closer, packer] = [{ user_id: 3 }, { user_id: 11 }, { user_id: 4 }];
  const place = (source: string, status_code: 'incomplete' | 'preorder') =>
    placeOrder(company, {
      contact_id: 1,
      receiver: { name: 'Test', phone: '01899999997', address: 'Road 1', place: EMPTY_AREA },
      items: [{ product_id: 1, variant_id: 1, qty: 1 }],
      source,
      status_code,
      ...seller,
    });
  const [form, lead, more] = [
    place('CALL', 'incomplete'),
    place('TELLYSALES', 'preorder'),
    place('UPSELL', 'preorder'),
  ];
  addItems(company, form, [{ product_id: 1, variant_id: 1, qty: 1 }], seller);
  setStatus(company, form, 'confirmed', { user: closer, via: 'test' });
  for (const status of ['rti', 'confirmed']) setStatus(company, form, status, { user: packer, via: 'test' });
  for (const order of [lead, more]) setStatus(company, order, 'confirmed', { user: closer, via: 'test' });
  const earned = allCommissions(company).filter(({ order }) => [form, lead, more].includes(order));
  expect(Object.fromEntries(earned.map(({ kind, employee }) => [kind, employee]))).toEqual({
    cross_sell: 3,
    incomplete_conversion: 11,
    tellysales: 3,
    upsell: 3,
  });
});

test.each([
  ['shipped partial_return', 1],
  ['shipped partial', 1],
  // A return was announced, but the customer kept the order.
  ['shipped delivered pending_return delivered', 1],
  ['shipped returned shift_again shipped delivered', 4],
])('%s: the commission is paid some weeks after the delivery', (statuses, arrival) => {
  const DAY = 86_400_000;
  const start = Date.now();
  vi.useFakeTimers({ toFake: ['Date'], now: start });
  const order = placeOrder(company, {
    contact_id: 1,
    receiver: { name: 'Test', phone: '01899999997', address: 'Road 1', place: EMPTY_AREA },
    items: [{ product_id: 1, variant_id: 1, qty: 1 }],
    source: 'UPSELL',
    status_code: 'preorder',
    user_id: 3,
  });
  for (const [day, status] of statuses.split(' ').entries()) {
    vi.setSystemTime(start + day * DAY);
    setStatus(company, order, status, { user: null, via: 'test' });
  }
  const statusAfter = (time: number) => {
    vi.setSystemTime(start + arrival * DAY + time);
    return allCommissions(company).find((one) => one.order === order)?.status;
  };
  expect([statusAfter(PAYOUT_DELAY_MS - DAY), statusAfter(PAYOUT_DELAY_MS + DAY)]).toEqual([
    'approved',
    'paid',
  ]);
});

test.each([1, 9])('in company %i a new employee has no earlier attendance or earnings', (id) => {
  const employer = new Store().company(id);
  const newcomer = hire(employer, { full_name: 'Rina', email: '', role: 'agent', status: 'active' });
  const { user_id } = newcomer;
  // She joined long before the company used this system.
  newcomer.joining_date = '2020-01-01';
  employer.get(salaries).push({ user_id, monthly_salary: 12_500, note: '' });
  expect(balanceOf(employer, user_id)).toBe(0);
  const months = [today(), dayFromNow(-31)].map((day) => attendanceMonth(employer, user_id, day.slice(0, 7)));
  const marked = months.flatMap(({ days }) =>
    days.filter((one) => one.check_in_at || one.status === 'absent'),
  );
  expect(marked).toEqual([]);
});
