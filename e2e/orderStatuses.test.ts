import { expect, test } from 'vitest';
import { ORDER_STATUS_OPTIONS } from '../customer/api/orderStatus';
import {
  ORDER_STATUS_COLORS,
  orderStatusLabel,
  workflowColumnLabel,
} from '../merchant/api/orders/orderLabels';
import { canEditItems } from '../merchant/api/orders/orders';
import { i18n } from '../merchant/frame/i18n';
import en from '../merchant/locales/en';
import { Store } from '../services/core/store';
import { columnForStatus } from '../services/crm/orders/columns';
import { buyerStatus, checkItemsOpen, statuses } from '../services/crm/orders/statuses';

const company = new Store().company(1);
const names: Record<string, string> = en.orders.statuses;
const tabs: Record<string, string> = en.orders.columns;

test.for(company.get(statuses))('the programs know the order status $code', (status) => {
  const { code } = status;
  expect(names).toHaveProperty(code);
  expect(orderStatusLabel(status, i18n.t), 'its Bengali name in orderLabels.ts').toBe(names[code]);

  const tab = columnForStatus(company, code);
  if (!tab) throw new Error(`Orders in ${code} stand in no tab`);
  expect(tabs).toHaveProperty(tab.column_key);
  expect(workflowColumnLabel(tab, i18n.t), "its tab's Bengali name in orderLabels.ts").toBe(
    tabs[tab.column_key],
  );

  expect(ORDER_STATUS_COLORS).toHaveProperty(code);
  expect(ORDER_STATUS_OPTIONS.map(({ value }) => value)).toContain(buyerStatus(code));

  const check = expect(() => checkItemsOpen(code), 'whether its items may be changed');
  if (canEditItems(code)) check.not.toThrow();
  else check.toThrow();
});
