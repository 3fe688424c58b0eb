import type { TFunction } from 'i18next';
import readWorkbook from 'read-excel-file/node';
import { expect, test } from 'vitest';
import { dayOf, today } from '../common/values/days';
import { orders } from '../services/crm/orders/orders';
import { leads } from '../services/crm/sales/leads';
import { startCrmApi } from './startCrmApi';

/** Exported dates are in Bangladesh time: until 6 a.m. the UTC date is still the previous day. */

const platform = await startCrmApi();

test('the exported stock history of a day has no rows dated the day before', async () => {
  const { historyFile, readHistory } = await import('../merchant/pages/inventory/history/stockHistory');
  const day = today();
  const { moves } = await readHistory({ date_from: day, date_to: day });
  const [, ...rows] = historyFile(moves, ((key: string) => key) as TFunction, (name) => name);
  expect(rows.length).toBeGreaterThan(0);
  expect(rows.filter(([when]) => !String(when).startsWith(day))).toEqual([]);
});

test('an exported customer bucket has the dates of the orders', async () => {
  const [heads = [], ...rows] = await readBucket('re_orders');
  const placed = platform.store.company(1).get(orders);
  const days = rows.map((cells) => [cells[heads.indexOf('Invoice')], cells[heads.indexOf('Date')]]);
  expect(days.length).toBeGreaterThan(0);
  expect(days).toEqual(
    days.map(([invoice]) => [invoice, dayOf(placed.get(Number(String(invoice).slice(-6))).placed_at)]),
  );
});

test('the exported raw data have the leads without orders, with the date they were added', async () => {
  const [heads = [], ...rows] = await readBucket('raw_data');
  const known = platform.store.company(1).get(leads);
  expect(rows.map((cells) => [cells[heads.indexOf('Phone')], cells[heads.indexOf('Date')]])).toEqual(
    known.map(({ primary_phone, created_at }) => [primary_phone, dayOf(created_at)]),
  );
});

async function readBucket(bucket: string) {
  const { apiSend } = await import('../merchant/frame/client');
  const file = await apiSend(`/api/v1/contacts/upsell-status-io/export/?bucket=${bucket}`);
  const [sheet] = await readWorkbook(Buffer.from(await file.arrayBuffer()));
  return sheet?.data ?? [];
}
