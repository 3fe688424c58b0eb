import { expect, test } from '../../../../e2e/fixtures';

const OWNER = 'rahima@honey.example';

test('Facebook pages can be connected, and WhatsApp keeps its token when the number changes', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/messages/advanced');
  await page.getByRole('button', { name: 'Channel connections' }).click();
  await page.getByRole('button', { name: 'Connect another page' }).click();
  const allow = page.getByRole('link', { name: 'Allow' });
  const wayBack = (await allow.getAttribute('href')) ?? '';
  await allow.click();

  // Facebook returns to the registered URL, which redirects here without the parameters of the sign-in.
  const dialog = page.getByRole('dialog');
  const offered = dialog.getByRole('region', { name: 'Pick which page to connect' });
  await expect(offered.getByRole('button')).toHaveCount(3);
  await expect(page).toHaveURL(/\/messages\/advanced$/);
  await offered.getByRole('button', { name: 'Honey House Sylhet' }).click();
  await expect(offered.getByRole('button')).toHaveCount(2);
  const connected = dialog.getByRole('group', { name: 'Honey House Sylhet' });
  await connected.getByRole('button', { name: 'Disconnect' }).click();
  await expect(connected).toHaveCount(0);

  const whatsapp = dialog.getByRole('region', { name: 'WhatsApp Business' });
  await whatsapp.getByLabel('Phone number ID').fill('552010047732');
  await whatsapp.getByRole('button', { name: 'Save' }).click();
  await expect(whatsapp.getByPlaceholder('••••p9q4')).toBeVisible();
  await whatsapp.getByRole('button', { name: 'Disconnect' }).click();
  await expect(whatsapp.getByText('Not connected')).toBeVisible();
  await expect(whatsapp.getByRole('button', { name: 'Connect' })).toBeDisabled();

  // The URL with the parameters may still be in the browser's history, but a sign-in can only be completed once.
  await page.goto(wayBack);
  await expect(dialog.getByRole('alert').first()).toContainText('sign-in has expired');
  await expect(offered).toHaveCount(0);
  await expect(page).toHaveURL(/\/messages\/advanced$/);
});

test('switching off "Order from chat" removes the button from the inbox', async ({ page, enterCrm }) => {
  await enterCrm(OWNER, '/messages/advanced');
  await page.getByRole('switch', { name: 'Order from chat' }).click();
  await expect(page.getByRole('switch', { name: 'Order from chat' })).not.toBeChecked();
  await page.getByRole('link', { name: 'Back to inbox' }).click();
  await page.getByRole('link', { name: /Please send two jars/ }).click();
  await expect(page.getByRole('button', { name: 'Resolve' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Order from chat' })).toHaveCount(0);
});
