import { expect, test } from '../../../../e2e/fixtures';
import { faults } from '../../../../services/core/faults';
import { placeOrder } from '../../../../services/crm/orders/ordering';
import { EMPTY_AREA } from '../../../../services/crm/sales/contacts';
import { members } from '../../../../services/people';

const AGENT = 'arif@honey.example';

test('daily orders show only the orders that the agent entered', async ({ page, platform, enterCrm }) => {
  const company = platform.store.company(1);
  const enter = (email: string, name: string) =>
    placeOrder(company, {
      contact_id: 1,
      receiver: { name, phone: '01711000001', address: '', place: EMPTY_AREA },
      items: [{ product_id: 5, qty: 1 }],
      source: 'TELLYSALES',
      status_code: 'preorder',
      user_id: company.get(members).find((member) => member.email === email)?.user_id,
    });
  enter(AGENT, 'Entered by the agent');
  enter('rahima@honey.example', 'Entered by the owner');

  await enterCrm(AGENT, '/orders/daily');
  const answer = page.waitForResponse(/source=TELLYSALES/);
  await page.getByText('TELLYSALES', { exact: true }).first().click();
  await answer;
  await expect(page.getByText('Entered by the agent')).toBeVisible();
  await expect(page.getByText('Entered by the owner')).toBeHidden();

  platform.store.get(faults).add({ path: '/crm/api/v1/orders/', status: 503, times: 2 });
  await page.getByText('UPSELLING', { exact: true }).first().click();
  await expect(page.getByTestId('query-error')).toBeVisible();
  await expect(page.getByText('No orders found')).toBeHidden();
  await page.getByRole('button', { name: 'Refresh' }).click();
  await expect(page.getByText('No orders found')).toBeVisible();
});
