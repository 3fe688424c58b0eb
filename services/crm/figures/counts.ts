import { groupBy } from '../../core/groupBy';
import { grandTotal, type Order } from '../orders/orders';
import { wasReturned } from './figures';

/** Small calculations shared by the reports. */

export const money = (amount: number) => amount.toFixed(2);
export const percent = (part: number, whole: number) =>
  whole === 0 ? 0 : Math.round((part / whole) * 1000) / 10;
export const countWithStatus = (list: readonly Order[], ...codes: string[]) =>
  list.filter(({ status_code }) => codes.includes(status_code)).length;
export const totalValue = (list: readonly Order[]) => list.reduce((sum, order) => sum + grandTotal(order), 0);

export const byStatus = (list: readonly Order[]) =>
  [...groupBy(list, ({ status_code }) => status_code)].map(([status, some]) => ({
    status,
    count: some.length,
  }));

/** Share of finished orders that were delivered, or `expected` if none has finished yet. */
export const deliveredShare = (list: readonly Order[], expected = 0) => {
  const delivered = countWithStatus(list, 'delivered');
  const ended = countWithStatus(list, 'delivered', 'lost') + list.filter(wasReturned).length;
  return ended === 0 ? expected : delivered / ended;
};
