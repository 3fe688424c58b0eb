import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

const OWNER = 'rahima@honey.example';

test('a message is not sent twice after a lost response or by holding down Enter', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/campaigns');
  const loseResponse = () =>
    platform.store.get(faults).add({ path: '/crm/api/v1/campaigns/', method: 'POST', lost: true });

  const phone = page.getByRole('textbox', { name: 'Phone' });
  await phone.fill('01712345678');
  loseResponse();
  await page.getByRole('button', { name: 'Send', exact: true }).click();
  // The new message could also be a colleague's.
  await expect(page.getByText('Look whether it is there before you try again.')).toBeVisible();
  await phone.focus();
  await page.keyboard.down('Enter');
  await expect(page.getByText('Send #11')).toBeVisible();
  await page.keyboard.down('Enter');
  await page.keyboard.up('Enter');

  const winter = page.getByRole('row', { name: /winter_honey/ });
  await winter.getByRole('button', { name: 'Ledger' }).click();
  await page.getByLabel('CSV phone list').fill('primary_phone,full_name\n01812345670,Lipi Akter');
  await page.getByRole('button', { name: 'Import contacts' }).click();
  await expect(page.getByRole('row', { name: /Lipi Akter/ })).toBeVisible();
  await page.getByRole('button', { name: 'Send to imported contacts' }).click();
  const question = page.getByRole('dialog', { name: 'Send to imported contacts' });
  await expect(question).toContainText('get this message: 4. The last message cost 0.85');
  await expect(question).toContainText('about 3.40');
  loseResponse();
  await question.getByRole('button', { name: 'Confirm' }).click();
  await expect(page.getByText('The messages are on their way to the contacts.')).toBeVisible();
  await expect(winter).toContainText('3.40');
  await expect(page.getByText('winter_honey · total 3.40 · 4 sends')).toBeVisible();
  await expect(page.getByRole('row', { name: /aut_incomplete_chase/ })).toContainText('9.35');
});

test('the kill switch stops due automation steps, and a rule can be fired for one order', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/automation');
  const killSwitch = page.getByRole('switch', { name: /Kill-switch/ });
  await killSwitch.press('Space');
  await expect(killSwitch).toBeChecked();
  await page.getByRole('button', { name: 'Tick due steps' }).click();
  await expect(page.getByText('Tick: executed 0, failed 0, examined 0')).toBeVisible();
  await page.getByRole('button', { name: 'Steps', exact: true }).first().click();
  await expect(page.getByRole('row', { name: /send_sms/ })).toBeVisible();

  await page.goto('/crm/wfa');
  await page.getByRole('button', { name: 'Advanced — fire one order' }).click();
  await page.getByLabel('Rule code').fill(' fraud_hold ');
  await page.getByLabel('Order ID').fill('20');
  await page.getByRole('button', { name: 'Fire rule' }).click();
  await expect(page.getByRole('alert')).toContainText('fraud_hold is switched off');
  await page.getByRole('combobox', { name: 'Force active' }).click();
  await page.getByRole('option', { name: 'Yes' }).click();
  await page.getByRole('button', { name: 'Fire rule' }).click();
  await expect(page.getByText(/^queue_item \d+ · status waiting · source manual/)).toBeVisible();
});
