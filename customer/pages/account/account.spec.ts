import type { Page } from '@playwright/test';
import { enterPortal, NUSRAT, TANVIR } from '../../../e2e/consumer';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { logins } from '../../../services/core/logins';
import { outbox } from '../../../services/core/outbox';
import { orders } from '../../../services/crm/orders/orders';
import { consumers } from '../../../services/people';

test('a phone number verified by code adds its orders to the account', async ({ page, platform }) => {
  const { store } = platform;
  const known = store.get(consumers).map(({ phone }) => phone);
  const phone = store
    .company(1)
    .get(orders)
    .all.map(({ receiver }) => receiver.phone)
    .find((one) => !known.includes(one));
  if (!phone) throw new Error('Every buyer has an account');
  await enterPortal(page, platform, TANVIR, '/orders');
  await expect(page.getByText('No orders yet.')).toBeVisible();
  await page.getByRole('link', { name: 'Account' }).click();
  await page.getByRole('button', { name: 'Add a new number' }).click();
  const number = page.getByLabel('New mobile number');
  await number.fill(NUSRAT);
  await page.getByRole('button', { name: 'Send OTP' }).click();
  await expect(page.getByRole('alert')).toContainText('another account');
  await number.fill(`+88 ${phone}`);
  await page.getByRole('button', { name: 'Send OTP' }).click();
  await expect(page.getByText(`Enter the 6-digit code sent to ${phone}`)).toBeVisible();
  // The phone may discard the page while the code is read in another app.
  await page.reload();
  await page.getByTestId('add-phone-otp-input').getByRole('textbox').first().click();
  const verify = page.getByRole('button', { name: 'Verify' });
  await page.keyboard.type('12345');
  await expect(verify).toBeDisabled();
  await page.keyboard.type('6');
  await verify.click();
  await expect(page.getByRole('alert')).toHaveText('Wrong code.');
  await page.getByRole('button', { name: 'Resend code' }).click();
  await expect(page.getByText('A new code was sent.')).toBeVisible();
  await page.getByTestId('add-phone-otp-input').getByRole('textbox').first().click();
  await page.keyboard.type(store.get(outbox).last(phone)?.code ?? '');
  await verify.click();
  await expect(page.getByText('Verified')).toBeVisible();
  await page.getByRole('link', { name: 'Orders' }).click();
  await expect(page.getByRole('main').getByRole('link').first()).toContainText('INV-');
});

/** An image file with a gradient. */
const picture = (page: Page, width: number, height: number) =>
  page.evaluate(
    async ([w = 0, h = 0]) => {
      const canvas = new OffscreenCanvas(w, h);
      canvas.getContext('2d')?.fillRect(0, 0, w / 2, h);
      const file = await canvas.convertToBlob();
      return [...new Uint8Array(await file.arrayBuffer())];
    },
    [width, height],
  );

test('a profile photo is resized, shown in both places, and can be removed without losing the name', async ({
  page,
  platform,
}) => {
  await enterPortal(page, platform, NUSRAT, '/account/profile');
  const picker = page.getByTestId('photo-input');
  await picker.setInputFiles({ name: 'list.txt', mimeType: 'text/plain', buffer: Buffer.from('Honey') });
  await expect(page.getByRole('alert')).toHaveText('This file is not a picture.');

  const buffer = Buffer.from(await picture(page, 4000, 3000));
  // The access token expires while the photo is being chosen.
  platform.store.get(logins).expireAccessTokens();
  await picker.setInputFiles({ name: 'me.png', mimeType: 'image/png', buffer });
  const photo = page.getByRole('img', { name: 'Profile photo' });
  const inHeader = page.getByRole('button', { name: 'Account menu' }).locator('img');
  await expect(photo).toHaveJSProperty('naturalWidth', 1600);
  await expect(inHeader).toHaveJSProperty('naturalHeight', 1200);
  await page.getByRole('button', { name: 'Remove' }).click();
  await expect(photo).toBeHidden();
  await expect(inHeader).toBeHidden();

  await page.getByLabel('Full name').fill('Nusrat Jahan Mim');
  // The browser discards the page, and meanwhile the address is changed on another phone.
  await page.reload();
  await expect(page.getByLabel('Full name')).toHaveValue('Nusrat Jahan Mim');
  const [nusrat] = platform.store.get(consumers).filter(({ phone }) => phone === NUSRAT);
  Object.assign(nusrat ?? {}, { address: 'House 7, Mirpur' });
  // The service worker's cached response still has the old address.
  platform.store.get(faults).add({ path: '/customer/api/v1/auth/me/', method: 'GET', cut: true });
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('alert')).toContainText('cannot be reached');
  platform.store.get(faults).clear();
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('status')).toHaveText('Profile saved.');
  await page.getByRole('button', { name: 'Account menu' }).click();
  await expect(page.getByRole('menu')).toContainText('Nusrat Jahan Mim');
  await page.reload();
  await expect(page.getByLabel('Full name')).toHaveValue('Nusrat Jahan Mim');
  await expect(page.getByLabel('Address')).toHaveValue('House 7, Mirpur');
});

test('a new password works until the account is deleted', async ({ page, platform }) => {
  // A small phone with its on-screen keyboard open.
  await page.setViewportSize({ width: 360, height: 370 });
  await enterPortal(page, platform, TANVIR, '/account');
  const login = { email: 'tanvir@mail.example', password: 'honey and bread' };
  await page.getByLabel('Email').fill(login.email);
  await page.getByLabel('Password', { exact: true }).fill(login.password);
  await page.getByLabel('Repeat password').fill('honey');
  await expect(page.getByText('Passwords do not match')).toBeVisible();
  await expect(page.getByTestId('set-password-submit')).toBeDisabled();
  await page.getByLabel('Repeat password').fill(login.password);
  await page.keyboard.press('Enter');
  await expect(page.getByText('Password saved.')).toBeInViewport({ ratio: 1 });
  await expect(page.getByTestId('set-password-submit')).toHaveText('Change password');

  const signIn = async () => {
    const data = { identifier: login.email, password: login.password };
    return (await page.request.post('/customer/api/v1/auth/password/login/', { data })).status();
  };
  expect(await signIn()).toBe(200);
  // After a lost response the ended login must not be reported as expired.
  platform.store.get(faults).add({ path: '/customer/api/v1/auth/me/', method: 'DELETE', lost: true });
  await page.getByTestId('delete-account-button').click();
  await page.getByRole('button', { name: 'Yes, delete' }).click();
  await expect(page).toHaveURL(/\/customer\/login$/);
  await expect(page.getByText('New account')).toBeVisible();
  await expect(page.getByText('Your login has ended')).toBeHidden({ timeout: 1000 });
  expect(await signIn()).toBe(400);
});
