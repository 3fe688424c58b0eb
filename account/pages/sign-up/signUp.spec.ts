import type { Page } from '@playwright/test';
import { expect, fillSignIn, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { outbox } from '../../../services/core/outbox';

const EMAIL = 'new+shop@honey.example';

test('a new account is verified with its code and opens the launcher', async ({ page, platform }) => {
  await page.goto('/account/signup');
  await page.getByLabel('Email').fill(EMAIL);
  await page.getByLabel('Full name').fill('Sabina Yasmin');
  await page.getByLabel('Phone').fill('01711000077');
  await page.getByLabel('Password', { exact: true }).fill('honey-24');
  await page.getByLabel('Confirm password').fill('honey-42');
  await page.getByRole('button', { name: 'Sign up' }).click();
  await expect(page.getByRole('alert')).toContainText('Passwords do not match.');
  await page.getByLabel('Confirm password').fill('honey-24');
  await page.getByRole('button', { name: 'Sign up' }).click();
  await expect(page.getByRole('alert')).toContainText(
    'Once verified, you can continue to your Brimvale Account.',
  );

  await page.getByRole('link', { name: 'Enter verification code' }).click();
  await expect(page.getByLabel('Email')).toHaveValue(EMAIL);
  const code = page.getByLabel('Verification code');
  await code.fill('12');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toHaveText('Wrong code.');
  await page.getByRole('button', { name: 'Resend verification email' }).click();
  await expect(page.getByText('a new verification code has been sent')).toBeVisible();
  await expect(page.getByText('Wrong code.')).toBeHidden();
  await expect(code).toBeEmpty();
  await code.fill(platform.store.get(outbox).last(EMAIL)?.code ?? '');
  await page.keyboard.press('Enter');
  // The URL contains no e-mail address any more that the next user could find by going back.
  await expect(page).toHaveURL('/account/verify-email');
  await page.getByRole('link', { name: 'Go to account' }).click();
  await expect(page.getByRole('radio', { name: 'My Apps' })).toBeChecked();
  await expect(page.getByRole('button', { name: 'Account menu' })).toHaveText('SY');
});

async function signUpForCrm(page: Page) {
  await page.goto('/account/signup?product=crm');
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByLabel('Email').fill(EMAIL);
  await page.getByLabel('Company name').fill('Sabina’s Honey');
  await page.getByLabel('Full name').fill('Sabina Yasmin');
  await page.getByLabel('Phone').fill('01711000077');
  await page.getByLabel('Password', { exact: true }).fill('honey-24');
  await page.getByLabel('Confirm password').fill('honey-24');
  await page.getByRole('button', { name: 'Sign up' }).click();
}

test('a user can finish the sign-up for the CRM when its responses are lost', async ({ page, platform }) => {
  const lose = (path: string) => platform.store.get(faults).add({ path, lost: true });
  lose('/api/auth/signup');
  await signUpForCrm(page);
  await page.getByRole('link', { name: 'Enter verification code' }).click();
  // A resent code still belongs to the same product.
  await page.getByRole('button', { name: 'Resend verification email' }).click();
  await expect(page.getByText('a new verification code has been sent')).toBeVisible();
  await page.getByLabel('Verification code').fill(platform.store.get(outbox).last(EMAIL)?.code ?? '');
  lose('/api/auth/verify-otp');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toContainText('your email may be verified already');
  await page.getByRole('link', { name: 'Log in' }).click();
  await fillSignIn(page, EMAIL, 'honey-24');
  await expect(page.getByLabel('Company name')).toHaveValue('Sabina’s Honey');
  await expect(page.getByRole('button', { name: 'Continue to Brimvale CRM' })).toBeVisible();
});

test('the verification link of a sign-up for the CRM leads to a new workspace', async ({
  page,
  platform,
}) => {
  await signUpForCrm(page);
  await expect(page.getByRole('link', { name: 'Enter verification code' })).toBeVisible();

  const link = platform.store.get(outbox).last(EMAIL)?.link ?? '';
  await page.goto(link);
  await expect(page.getByLabel('Full name')).toHaveValue('Sabina Yasmin');
  // After a reload of a discarded page the used link doesn't lead to the code form.
  await page.getByLabel('Address').fill('Road 7, Uttara');
  await page.reload();
  await expect(page.getByLabel('Address')).toHaveValue('Road 7, Uttara');
  await page.getByRole('button', { name: 'Continue to Brimvale CRM' }).click();
  await page.waitForURL('**/crm/**');
  await page.getByRole('button', { name: 'My Account' }).click();
  await expect(page.getByRole('dialog')).toContainText('Sabina Yasmin · owner');

  await page.goto(link);
  await expect(page.getByRole('alert')).toHaveText('This link has already been used.');
  await expect(page.getByRole('button', { name: 'Verify code' })).toBeVisible();
});
