import { expect, fillSignIn, test, watchForErrors } from '../../e2e/fixtures';
import { SAMPLE_MFA_CODE } from '../../services/people';

test('somebody signs in where they were going, opens another company’s books and signs out', async ({
  page,
}) => {
  const errors = watchForErrors(page);
  await page.goto('/erp/entries?type=income');
  await fillSignIn(page, 'rahima@honey.example');
  await expect(page).toHaveURL(/\/erp\/entries\?type=income$/);

  await page.getByRole('navigation').hover();
  await page.getByRole('button', { name: /Sundarban Honey House/ }).click();
  await page.getByRole('menuitem', { name: /Mouchak Packaging/ }).click();
  await expect(page.getByRole('button', { name: /Mouchak Packaging/ })).toBeVisible();
  expect(errors).toEqual([]);

  await page.getByRole('button', { name: 'My Account' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Log out' }).click();
  await expect(page).toHaveURL(/\/erp\/auth\?logout=1$/);
  await page.goto('/erp/entries');
  await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible();
});

test('a login of the ERP’s own comes in with its second factor, after a wrong password', async ({ page }) => {
  await page.goto('/erp/auth');
  await fillSignIn(page, 'jahid@honey.example', 'wrong');
  await expect(page.getByRole('alert')).toContainText('Wrong email or password.');
  await fillSignIn(page, 'jahid@honey.example');
  await page.getByLabel('2FA code').fill(SAMPLE_MFA_CODE);
  await page.keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: 'Dashboard' })).toBeVisible();
});

test('a password that has to be changed is changed before the books open', async ({ page }) => {
  await page.goto('/erp/auth');
  await fillSignIn(page, 'reset@honey.example');
  await expect(page).toHaveURL(/\/account\/settings\/security$/);
});
