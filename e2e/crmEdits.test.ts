import { QueryClient } from '@tanstack/react-query';
import { expect, test } from 'vitest';
import type { Change } from '../common/office/calls/defineChange';
import { sendChange } from '../common/office/calls/sendChange';
import { startCrmApi } from './startCrmApi';

/** Concurrent edits of the same record: the second save keeps the first one's changes. */

await startCrmApi();

interface Edited<Fields> {
  read(): Promise<Fields>;
  save(opened: Fields, edited: Fields): Promise<unknown>;
}

/** `theirs` is saved while the form with `mine` is open. */
const editing = <Fields extends object>(
  { read, save }: Edited<Fields>,
  theirs: Partial<NoInfer<Fields>>,
  mine: Partial<NoInfer<Fields>>,
) => ({
  async editTogether() {
    const opened = await read();
    await save(opened, { ...opened, ...theirs });
    await save(opened, { ...opened, ...mine });
    return { now: await read(), expected: { ...opened, ...theirs, ...mine } };
  },
});

const ORDER = 20_900;

const edits = {
  async product() {
    const { getProduct, productChanges, productValues } = await import('../merchant/api/stock/products');
    return editing(
      {
        read: async () => productValues(await getProduct(1)),
        save: (opened, edited) => productChanges.save.run({ id: 1, opened, edited }),
      },
      { sell_price: '141' },
      { name_en: 'Wild honey' },
    );
  },
  async bundle() {
    const { bundleChanges, getBundle, listBundles } = await import('../merchant/api/stock/bundles');
    const id = (await listBundles())[0]?.id ?? 0;
    return editing(
      {
        async read() {
          const { name_bn, bundle_price, items } = await getBundle(id);
          return { name_bn, bundle_price, items };
        },
        save: (opened, edited) => bundleChanges.save.run({ id, opened, edited }),
      },
      { bundle_price: '999.00' },
      { name_bn: 'Eid' },
    );
  },
  async funnel() {
    const { funnelChanges, funnelValues, getFunnel, listFunnels } = await import(
      '../merchant/api/stock/funnels'
    );
    const id = (await listFunnels())[0]?.id ?? 0;
    return editing(
      {
        read: async () => funnelValues(await getFunnel(id)),
        save: (opened, edited) => funnelChanges.save.run({ id, opened, edited }),
      },
      { active: false },
      { headline: 'Fresh' },
    );
  },
  async "an order's receiver"() {
    const { getOrder, orderChanges, receiverOf } = await import('../merchant/api/orders/orders');
    return editing(
      {
        read: async () => receiverOf(await getOrder(ORDER)),
        save: (opened, edited) => orderChanges.setReceiver.run({ id: ORDER, opened, edited }),
      },
      { ship_phone: '01799112233' },
      { ship_address: 'Road 9' },
    );
  },
  async "an order's prices"() {
    const { getOrder, orderChanges, pricingOf } = await import('../merchant/api/orders/orders');
    return editing(
      {
        read: async () => pricingOf(await getOrder(ORDER)),
        save: (opened, edited) => orderChanges.price.run({ id: ORDER, opened, edited }),
      },
      { delivery_charge: '131' },
      { discount: '3' },
    );
  },
  async 'supplier bill'() {
    const { billChanges, purchasingQueries } = await import('../merchant/api/stock/purchasing');
    const { QueryClient } = await import('@tanstack/react-query');
    const filters = { filter: 'unpaid', supplier_id: null, offset: 0 } as const;
    const read = () => new QueryClient().fetchQuery(purchasingQueries.bills(filters));
    const [first] = (await read()).results;
    const { id = 0, bill_no = '' } = first ?? {};
    return editing(
      {
        async read() {
          const bill = (await read()).results.find((one) => one.id === id);
          const { supplier_ref = null, due_date = null, amount = '', note = null } = bill ?? {};
          return { supplier_ref, due_date, amount: String(Number(amount)), note };
        },
        save: (opened, edited) => billChanges.update.run({ id, bill_no, opened, edited }),
      },
      { amount: '12000' },
      { note: 'By post' },
    );
  },
  async 'member of staff'() {
    const { listHrmUsers, staffChanges, staffValues } = await import('../merchant/api/staff/staff');
    const members = async () => (await listHrmUsers()).items;
    const id = (await members()).find(({ role }) => role === 'agent')?.user_id ?? 0;
    return editing(
      {
        read: async () =>
          (await members()).filter((one) => one.user_id === id).map(staffValues)[0] ?? expect.fail(),
        save: (opened, edited) => staffChanges.update.run({ id, opened, edited }),
      },
      { role: 'admin' },
      { department: 'Packing' },
    );
  },
  async salary() {
    const { listCompensation, payrollChanges } = await import('../merchant/api/staff/payroll');
    return editing(
      {
        async read() {
          const row = (await listCompensation()).find(({ user_id }) => user_id === 3);
          return { monthly_salary: row?.monthly_salary ?? '', note: row?.note ?? '' };
        },
        save: (opened, edited) => payrollChanges.setSalary.run({ id: 3, opened, edited }),
      },
      { monthly_salary: '21000.00' },
      { note: 'From May on' },
    );
  },
  async 'office hours'() {
    const { attendanceChanges, getAttendanceSettings } = await import('../merchant/api/staff/attendance');
    return editing(
      {
        read: getAttendanceSettings,
        save: (opened, edited) => attendanceChanges.saveSettings.run({ opened, edited }),
      },
      { work_start: '09:00' },
      { weekend_days: ['fri', 'sat'] },
    );
  },
  async "a role's dashboard"() {
    const { dashboardChanges, listRoleTemplates } = await import('../merchant/api/figures/dashboards');
    const card = (widget_id: string) => ({ id: widget_id, widget_id, col_span: 1, config: {} });
    const cards = [card('kpi_revenue'), card('kpi_net_profit')];
    const start = { name: 'Packers', layout: cards };
    const { id } = (
      await dashboardChanges.save.run({
        id: undefined,
        role: 'packer',
        opened: start,
        edited: start,
      })
    ).answer;
    return editing(
      {
        async read() {
          const { name = '', layout = [] } = (await listRoleTemplates('packer')).layouts[0] ?? {};
          return { name, layout };
        },
        save: (opened, edited) => dashboardChanges.save.run({ id, role: 'packer', opened, edited }),
      },
      { layout: cards.toReversed() },
      { name: 'Packing' },
    );
  },
  async 'day of attendance'() {
    const { attendanceChanges, dayFields, getAttendanceSheet } = await import(
      '../merchant/api/staff/attendance'
    );
    // 7 July 2025 is a Monday.
    const day = { user_id: 3, date: '2025-07-07' };
    const { mark } = attendanceChanges;
    const read = async () =>
      dayFields((await getAttendanceSheet('2025-07')).users.find(({ user_id }) => user_id === 3)?.cells[7]);
    const blank = await read();
    await mark.run({ ...day, opened: blank, edited: { ...blank, came: '10:00', left: '18:00' } });
    return editing(
      { read, save: (opened, edited) => mark.run({ ...day, opened, edited }) },
      { left: '19:30' },
      { note: 'Stocktaking' },
    );
  },
  async 'connected page'() {
    const { facebookChanges, getFacebookChannel, pageSettings } = await import(
      '../merchant/api/inbox/messagingChannels'
    );
    const first = async () => (await getFacebookChannel()).pages[0] ?? expect.fail();
    const { page_id } = await first();
    return editing(
      {
        read: async () => pageSettings(await first()),
        save: (opened, edited) => facebookChanges.saveSettings.run({ page_id, opened, edited }),
      },
      { private_reply_body: 'We have written to you.' },
      { instagram_account_id: '1784' },
    );
  },
};

test.each(Object.entries(edits))('%s: saving keeps a colleague’s changes', async (_, prepare) => {
  const { now, expected } = await (await prepare()).editTogether();
  expect(now).toEqual(expected);
});

/** Selections in a list row, made while a colleague's page still shows the previous value. */
const choices = {
  async 'status of a lead'() {
    const { getTellysalesTarget, tellysalesChanges } = await import('../merchant/api/sales/telesales');
    const read = async () => {
      const lead = await getTellysalesTarget({ type: 'lead', id: 130 });
      return { sub_status: 'sub_status' in lead ? lead.sub_status : '' };
    };
    return choosing(read, tellysalesChanges.leadStatus, { id: 130 }, [
      { sub_status: 'interested' },
      { sub_status: 'no_answer' },
    ]);
  },
  async 'holder of a data queue'() {
    const { dataQueueChanges, listDataQueueAssignments } = await import('../merchant/api/sales/dataQueues');
    const code = 'Data_queue-1';
    const read = async () => {
      const holder = (await listDataQueueAssignments()).find(
        ({ data_queue_code }) => data_queue_code === code,
      );
      return { user_id: holder?.user_id ?? null };
    };
    return choosing(read, dataQueueChanges.assign, { code }, [{ user_id: null }, { user_id: 12 }]);
  },
  async 'place of an order on the board'() {
    const { getOrder, listOrders, orderChanges, getBoardPosition } = await import(
      '../merchant/api/orders/orders'
    );
    const [order] = (await listOrders({ workflow_code: 'raw', workflow_column_key: 'incomplete' })).results;
    const { id } = order ?? expect.fail();
    const to = (workflow_column_key: string) => ({
      workflow_code: 'raw' as const,
      workflow_column_key,
      incomplete_subbucket: null,
    });
    const read = async () => getBoardPosition(await getOrder(id));
    return choosing(read, orderChanges.moveInWorkflow, { id }, [to('processing'), to('cancelled')]);
  },
};

const choosing = <Fields extends object, Whose extends object>(
  read: () => Promise<Fields>,
  change: Change<Whose & { opened: Fields; edited: Fields }, unknown>,
  whose: Whose,
  [theirs, mine]: [Fields, Fields],
) => ({
  async chooseTogether() {
    const choose = (opened: Fields, edited: Fields) =>
      sendChange(new QueryClient(), change, { ...whose, opened, edited });
    const opened = await read();
    await choose(opened, theirs);
    await expect(choose(opened, mine)).rejects.toMatchObject({ code: 'changed_meanwhile' });
    expect(await read()).toEqual(theirs);
    // With the current value as its base the change is accepted.
    await choose(theirs, mine);
    expect(await read()).toEqual(mine);
  },
});

test.each(Object.entries(choices))('%s: doesn’t overwrite a colleague’s change', async (_, prepare) => {
  await (await prepare()).chooseTogether();
});
