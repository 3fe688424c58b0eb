import { expect, test } from '../../../../e2e/fixtures';
import { faults } from '../../../../services/core/faults';
import { contacts } from '../../../../services/crm/sales/contacts';

test('warns when another user has changed the same contact, and Back returns to the search', async ({
  page,
  platform,
  enterCrm,
}) => {
  const contact = platform.store.company(1).get(contacts).create({
    full_name: 'Padma Traders',
    primary_phone: '01819555700',
    address: 'Road 1',
  });
  await enterCrm('rahima@honey.example', '/contacts?q=Padma%20Traders');
  await page.getByRole('link', { name: 'Padma Traders' }).click();
  // Waits for the contact's page, as the rows of the list have an edit link, too.
  await expect(page.getByRole('heading', { name: 'Padma Traders' })).toBeVisible();
  await page.getByRole('link', { name: 'Edit' }).click();
  const phone = page.getByLabel('Primary phone');
  await phone.fill('01819555701');

  const colleague = await page.context().newPage();
  await colleague.goto(`/crm/contacts/${contact.id}/edit`);
  await colleague.getByLabel('Primary phone').fill('01819555702');
  await colleague.getByRole('textbox', { name: 'Address' }).fill('Road 2');
  await colleague.getByRole('button', { name: 'Save' }).click();
  await expect(colleague.getByRole('heading', { name: 'Padma Traders' })).toBeVisible();

  await page.getByLabel('Tags').fill('eid');
  const save = page.getByRole('button', { name: 'Save' });
  await save.click();
  await expect(phone).toHaveAccessibleDescription(/Somebody else has changed this/);
  await expect(phone).toHaveValue('01819555701');
  await expect(page.getByRole('textbox', { name: 'Address' })).toHaveValue('Road 2');
  expect(contact).toMatchObject({ primary_phone: '01819555702', tags: [] });

  // The second attempt is saved, though its response is lost.
  platform.store
    .get(faults)
    .add({ path: `/crm/api/v1/contacts/${contact.id}/`, method: 'PATCH', lost: true });
  await save.click();
  await expect(page.getByRole('heading', { name: 'Padma Traders' })).toBeVisible();
  expect(contact).toMatchObject({ primary_phone: '01819555701', address: 'Road 2', tags: ['eid'] });

  await page.getByRole('link', { name: 'Back' }).click();
  await expect(page).toHaveURL(/\?q=Padma/);
});
