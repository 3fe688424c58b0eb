import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { members } from '../../../services/people';

const PICTURE = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);

test('users can edit their own profile, and a failed save keeps what was typed', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm('arif@honey.example', '/account/profile');
  await expect(page.getByText('5 Jan 2025')).toBeVisible();
  await page.getByRole('button', { name: 'Edit' }).click();
  await page.getByLabel('Full name').fill('Arif H. Hossain');
  // The rest of a date has no value, but must not be saved as none.
  const joined = page.getByLabel('Joining date');
  await joined.press('Delete');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(joined).toBeFocused();
  await joined.fill('2025-01-05');
  platform.store.get(faults).add({ path: '/crm/api/v1/auth/me/', method: 'PATCH', status: 503 });
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('alert').first()).toContainText('Something went wrong at Brimvale');
  await expect(page.getByLabel('Full name')).toHaveValue('Arif H. Hossain');

  // A manager has changed the name in the meantime: the first attempt reports that, the next one overwrites it.
  const me = platform.store
    .company(1)
    .get(members)
    .find(({ email }) => email === 'arif@honey.example');
  Object.assign(me ?? {}, { full_name: 'Md. Arif Hossain' });
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('alert').first()).toContainText('Somebody else has changed this meanwhile');

  // The picture is still being uploaded when the rest is saved.
  platform.store.get(faults).add({ path: '/crm/api/v1/auth/me/avatar/', method: 'POST', delay: 1000 });
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Change avatar' }).click();
  await (await chooser).setFiles({ name: 'me.png', mimeType: 'image/png', buffer: PICTURE });
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('Profile saved.')).toBeVisible();
  await expect(page.getByText('Avatar updated.')).toBeVisible();

  // The header shows the change without another request.
  await page.getByRole('button', { name: 'My account' }).click();
  await expect(page.getByTestId('user-profile-label')).toContainText('Arif H. Hossain');
});
