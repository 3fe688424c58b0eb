import { enterPortal, NUSRAT } from '../../../e2e/consumer';
import { expect, test } from '../../../e2e/fixtures';
import { outbox } from '../../../services/core/outbox';
import { SAMPLE_PASSWORD } from '../../../services/people';

test('signing in leads to the requested page, and a wrong password keeps the typed text', async ({
  page,
}) => {
  await page.goto('/customer/orders?x=1');
  await expect(page).toHaveURL('/customer/login');
  const identifier = page.getByLabel('Email or mobile number');
  await identifier.fill('nusrat@mail.example');
  await page.getByLabel('Password', { exact: true }).fill('wrong');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toHaveText('Wrong email, mobile number or password.');
  await expect(identifier).toHaveValue('nusrat@mail.example');
  await page.getByLabel('Password', { exact: true }).fill(SAMPLE_PASSWORD);
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL('/customer/orders?x=1');
  await expect(page.getByRole('heading', { name: 'My orders' })).toBeVisible();
});

test('a consumer can sign in with a code, and is then offered to add a password', async ({
  page,
  platform,
}) => {
  const sentCode = () => platform.store.get(outbox).last('01711000003')?.code ?? '';
  const firstDigit = page.getByLabel('Enter the 6-digit code sent to 01711000003').first();

  await page.goto('/customer/login');
  await page.getByLabel('Email or mobile number').fill('+৮৮০ ১৭১১-০০০০০৩');
  await page.getByRole('button', { name: 'Forgot password?' }).click();
  // A late response must not change the step that is open by then.
  let letThrough = () => {};
  const held = new Promise<void>((resolve) => {
    letThrough = resolve;
  });
  await page.route('**/otp/request/', (route) => held.then(() => route.continue()), { times: 1 });
  await page.getByRole('button', { name: 'Send OTP' }).click();
  await page.getByRole('button', { name: 'Back to login' }).click();
  const lateAnswer = page.waitForResponse('**/otp/request/');
  letThrough();
  await lateAnswer;
  await page.getByRole('button', { name: 'Forgot password?' }).click();
  await page.getByRole('button', { name: 'Send OTP' }).click();
  await firstDigit.click();
  await page.keyboard.type(sentCode() === '111111' ? '222222' : '111111');
  await page.getByRole('button', { name: 'Verify' }).click();
  await expect(page.getByRole('alert')).toHaveText('Wrong code.');

  await page.getByRole('button', { name: 'Resend code' }).click();
  await expect(page.getByText('A new code was sent.')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Verify' })).toBeDisabled();
  // The phone discards the page while the code is read in another app.
  await page.reload();
  await firstDigit.click();
  await page.keyboard.type(sentCode());
  await page.getByRole('button', { name: 'Verify' }).click();

  await page.getByLabel('Email').fill('tanvir@mail.example');
  await page.getByLabel('Password', { exact: true }).fill('long enough');
  await page.getByRole('button', { name: 'Add', exact: true }).click();
  await expect(page.getByRole('heading', { name: 'Dashboard' })).toBeVisible();
  await expect(page.getByText('tanvir@mail.example')).toBeVisible();
});

test('"Back" doesn’t show the next user the phone number that a code was sent to', async ({
  page,
  platform,
}) => {
  await page.goto('/customer/login');
  await page.getByText('New account').click();
  await page.getByRole('textbox').fill(NUSRAT);
  await page.getByRole('button', { name: 'Send OTP' }).click();
  const sent = page.getByText(`Enter the 6-digit code sent to ${NUSRAT}`);
  await expect(sent).toBeVisible();
  // Simulates a return from the back/forward cache.
  await page.evaluate(() => dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true })));
  await expect(sent).toBeHidden();
  await page.getByText('New account').click();
  await page.getByRole('textbox').fill(NUSRAT);
  await page.getByRole('button', { name: 'Send OTP' }).click();
  await expect(sent).toBeVisible();
  // Signs in without the code.
  await enterPortal(page, platform, NUSRAT);
  await page.getByRole('button', { name: 'Account menu' }).click();
  await page.getByRole('menuitem', { name: 'Log out' }).click();
  await page.waitForURL('**/login?logout=1');
  await page.goBack();
  await expect(page.getByLabel('Email or mobile number')).toBeEmpty();
});
