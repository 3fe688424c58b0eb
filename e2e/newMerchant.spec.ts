import { expect, test } from './fixtures';

// Skips the animations of menus and dialogs.
test.use({ contextOptions: { reducedMotion: 'reduce' } });

test('a new merchant can set up the CRM, and the first order uses these settings', async ({
  page,
  signIn,
}) => {
  const main = page.getByRole('main');
  const dialog = page.getByRole('dialog');
  const menu = page.getByTestId('app-sidebar');
  const button = (name: string) => main.getByRole('button', { name, exact: true });
  const panel = (name: string) => main.getByRole('region', { name, exact: true });
  async function fill(texts: Record<string, string>, place = main) {
    for (const [label, text] of Object.entries(texts)) {
      await place.getByRole('textbox', { name: label }).fill(text);
    }
  }
  async function choose(name: string, option: string) {
    await page.getByRole('combobox', { name }).fill(option);
    await page.keyboard.press('Enter');
  }
  /** Uses the menu's search, like a new user. */
  async function goTo(name: string) {
    await page.getByRole('button', { name: 'Expand sidebar' }).click();
    await menu.getByPlaceholder('Search menus…').fill(name);
    await menu.getByRole('link', { name }).first().click();
  }

  await signIn('three@brimvale.example');
  await page.goto('/account/');
  await page.getByText('My Apps').click();
  await page.getByRole('button', { name: /^CRM/ }).click();
  await page
    .getByRole('listitem')
    .filter({ hasText: 'Meghna Organics' })
    .getByRole('button', { name: 'Open' })
    .click();

  await test.step('enter the company profile', async () => {
    await goTo('Company Profile');
    await fill({ Address: 'Station Road, Bhairab', Mobile: '01711000303' });
    await button('Save').click();
    await expect(button('Saved')).toBeVisible();
    await main.locator('input[type=file]').setInputFiles('public/brand/logo.png');
    await expect(button('Change logo')).toBeVisible();
  });

  await test.step('connect a courier and a web store', async () => {
    await goTo('Courier integration');
    await fill({ 'Display name': 'Steadfast Bhairab', 'API key': 'key-1', 'Secret key': 'secret-1' });
    await button('Test connection').click();
    await expect(main.getByText('Steadfast accepts these credentials.')).toBeVisible();
    await button('Connect').click();
    await expect(main.getByText('Courier connected')).toBeVisible();

    await goTo('Website integration');
    await fill({ 'Store URL': 'https://shop.example', 'Consumer key': 'ck_1', 'Consumer secret': 'cs_1' });
    await fill({ 'Display name': 'Web shop' });
    await button('Connect').click();
    await expect(main.getByText('Store connected')).toBeVisible();
    await main.getByRole('link', { name: 'Fix product SKUs' }).click();
    await expect(button('Sync from website')).toBeEnabled();
  });

  await test.step('add a sub-status for customers and a custom field for orders', async () => {
    await goTo('Contact sub-statuses');
    await button('Create sub-status').click();
    await fill({ Code: 'hotels', Label: 'Hotels' }, dialog);
    await dialog.getByRole('button', { name: 'Save' }).click();
    await expect(main.getByRole('switch', { name: 'Active: Hotels' })).toBeVisible();

    await goTo('Custom fields');
    await main.getByRole('combobox', { name: 'Entity', exact: true }).click();
    await page.getByRole('option', { name: 'Order' }).click();
    await fill({ 'Field key': 'gift_text', 'Label (BN)': 'উপহারের লেখা', 'Label (EN)': 'Gift text' });
    await button('Create').click();
    await expect(main.getByRole('row', { name: 'gift_text' })).toBeVisible();
  });

  await test.step('hide a page from the menu', async () => {
    await goTo('Menu visibility');
    await main.getByRole('switch', { name: 'FUP visible' }).press('Space');
    await expect(main.getByRole('switch', { name: 'FUP hidden' })).toBeVisible();
    await page.getByRole('button', { name: 'Expand sidebar' }).click();
    await menu.getByPlaceholder('Search menus…').fill('Follow-ups');
    await expect(menu.getByText('No menus match')).toBeVisible();
    await menu.getByRole('button', { name: 'Hide sidebar' }).click();
  });

  await test.step('create an order with the custom field', async () => {
    await page.getByRole('banner').getByRole('link', { name: 'Create Order' }).click();
    await choose('Source', 'Call');
    await fill({ 'Phone number': '01819555777', 'Ship name': 'Mousumi Nazneen' });
    await choose('Search location', 'Shibchar Bandarkhola');
    await fill({ Address: 'House 4' });
    await choose('Product', 'Khejur gur');
    await fill({ 'Sell price': '320' }, dialog);
    await page.keyboard.press('Enter');
    await expect(dialog).toBeHidden();
    await button('Save').click();
    await expect(panel('Custom fields')).toContainText('Gift text');
  });

  await test.step('give the customer the new sub-status', async () => {
    await page.getByRole('banner').getByRole('link', { name: 'Order Queue' }).click();
    const row = main.getByRole('row', { name: 'Mousumi Nazneen' });
    const hotels = page.getByRole('menuitem', { name: 'Hotels' });
    await row.getByRole('button', { name: 'Change' }).click();
    await hotels.click();
    await row.getByRole('button', { name: 'Change' }).click();
    await expect(hotels).toHaveAttribute('aria-current', 'true');
    await page.keyboard.press('Escape');
    await row.getByRole('link', { name: /^INV-/ }).click();
  });

  await test.step('book the courier and print an invoice with the company profile', async () => {
    await button('Approved').click();
    await button('Book & label').click();
    await expect(main.getByRole('status', { name: 'Status' })).toHaveText('RTS');
    await button('Print').click();
    await dialog.getByRole('button', { name: 'Show preview' }).click();
    const invoice = dialog.getByRole('region', { name: 'Preview' });
    await expect(invoice).toContainText(/Meghna Organics.*Station Road, Bhairab.*Steadfast Bhairab/);
    await expect(invoice.locator('img[src*="/company-logos/"]')).toBeVisible();
    const desk = invoice.locator('[tabindex]');
    expect(await desk.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0);
    await dialog.getByRole('button', { name: 'Close' }).click();
  });

  await test.step('add the custom field to a label template', async () => {
    await goTo('Invoice & sticker templates');
    await main.getByRole('tab', { name: 'Gallery' }).click();
    await button('Use this template: Courier Label (4×6in)').click();
    await page.getByRole('button', { name: 'Custom fields' }).click();
    await page.getByRole('button', { name: 'Gift text' }).click();
    await expect(page.getByRole('textbox', { name: 'Content' }).first()).toHaveValue('{custom.gift_text}');
  });
});
