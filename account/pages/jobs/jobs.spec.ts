import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

const OWNER = 'rahima@honey.example';
const SEEKER = 'karim@padma.example';

test('users can post, find and apply for a job, and documents are visible only after approval', async ({
  page,
  platform,
  request,
  signIn,
}) => {
  await signIn(OWNER);
  await page.goto('/account/jobs');
  await page.getByRole('tab', { name: 'My companies' }).click();
  await page.getByRole('button', { name: 'Manage jobs' }).click();
  await page.getByRole('button', { name: 'Post a job' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Title').fill('Night packer');
  await dialog.getByLabel('Salary min').fill('15,000');
  const jobs = '/api/jobs/companies/sundarban-honey-house/jobs';
  const deadline = dialog.getByLabel('Deadline');
  // An incomplete date has no value, but must not be sent as "no deadline". The year 206 is a typing error.
  for (const typed of ['1', '0101206']) {
    await deadline.pressSequentially(typed);
    await dialog.getByRole('button', { name: 'Post a job' }).click();
    await expect(deadline).toBeFocused();
  }
  await deadline.fill('2027-01-31');
  // The failure is shown even if the dialog was closed before the response.
  platform.store.get(faults).add({ path: jobs, method: 'POST', status: 503, delay: 500 });
  await dialog.getByRole('button', { name: 'Post a job' }).click();
  await page.keyboard.press('Escape');
  await expect(dialog).toBeHidden();
  await expect(page.getByRole('alert')).toContainText('Something went wrong');
  await page.getByRole('button', { name: 'Post a job' }).click();
  platform.store.get(faults).add({ path: jobs, method: 'POST', lost: true });
  await dialog.getByRole('button', { name: 'Post a job' }).click();
  await expect(dialog).toBeHidden();
  await expect(page.getByText('Night packer')).toHaveCount(1);

  await signIn(SEEKER);
  await page.goto('/account/jobs');
  await page.getByPlaceholder('Search jobs…').fill('night');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'View: Night packer' }).click();
  await expect(dialog).toContainText('৳15000 – ৳—');
  await dialog.getByLabel('Cover note').fill('I can start tomorrow.');
  await page.reload();
  await expect(dialog.getByLabel('Cover note')).toHaveValue('I can start tomorrow.');
  await dialog.getByLabel('Cover note').press('ControlOrMeta+Enter');
  await expect(dialog).toContainText('Applied · submitted');

  await signIn(OWNER);
  await page.goto('/account/jobs');
  await page.getByRole('tab', { name: 'My companies' }).click();
  await page.getByRole('button', { name: 'Manage jobs' }).click();
  await page.getByRole('button', { name: 'Applicants' }).first().click();
  await expect(dialog).toContainText('CV locked');
  await dialog.getByRole('button', { name: 'Request CV + NID' }).click();
  await expect(dialog).toContainText('waiting for approval');
  await signIn(OWNER, request);
  const document = '/api/jobs/companies/sundarban-honey-house/applications/1/documents/cv';
  expect((await request.get(document)).status()).toBe(404);

  await signIn(SEEKER);
  await page.goto('/account/jobs');
  await page.getByRole('tab', { name: 'Doc requests' }).click();
  platform.store.get(faults).add({ path: '/api/jobs/doc-requests/', lost: true });
  await page.getByRole('button', { name: 'Approve' }).click();
  await expect(page.getByText('Sundarban Honey House — CV, NID, Docs')).toBeVisible();

  await signIn(OWNER);
  await page.goto('/account/jobs?tab=companies&company=sundarban-honey-house');
  await page.getByRole('button', { name: 'Applicants' }).first().click();
  await dialog.getByRole('link', { name: 'Karim Uddin' }).click();
  await expect(page.getByText('Stock keeping')).toBeVisible();
  await page.goBack();
  await expect(dialog.getByRole('link', { name: 'View CV' })).toBeVisible();
  expect((await page.request.get(document)).ok()).toBe(true);
  await dialog.getByRole('combobox', { name: 'Karim Uddin' }).click();
  await page.getByRole('option', { name: 'accepted' }).click();
  await expect(dialog.getByRole('combobox', { name: 'Karim Uddin' })).toHaveValue('accepted');

  await signIn(SEEKER);
  await page.goto('/account/jobs');
  await page.getByRole('button', { name: 'View: Night packer' }).click();
  await expect(dialog).toContainText('Applied · accepted');
});

test('the next job alert can be typed while the last one is being saved', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn(SEEKER);
  await page.goto('/account/jobs?tab=saved');
  const keyword = page.getByLabel(/^Keyword/);
  const alerts = { path: '/api/jobs/profile/me/alerts', method: 'POST' } as const;
  platform.store.get(faults).add({ ...alerts, delay: 500 });
  await keyword.pressSequentially('driver\ncook');
  await expect(page.getByRole('button', { name: 'Remove: driver' })).toBeVisible();
  await expect(keyword).toHaveValue('cook');
  // After a failure the keyword can be sent again.
  platform.store.get(faults).add({ ...alerts, status: 503 });
  await keyword.press('Enter');
  await expect(page.getByRole('alert')).toBeVisible();
  await expect(keyword).toHaveValue('cook');
  await keyword.press('Enter');
  await expect(page.getByRole('button', { name: 'Remove: cook' })).toBeVisible();
  // An alert without a response doesn't take the place of the next one.
  platform.store.get(faults).add({ ...alerts, lost: true });
  platform.store.get(faults).add({ path: alerts.path, method: 'GET', status: 503, times: 2 });
  await keyword.fill('guard');
  await keyword.press('Enter');
  await expect(page.getByRole('alert')).toBeVisible();
  await keyword.fill('nurse');
  await keyword.press('Enter');
  await expect(page.getByRole('button', { name: 'Remove: nurse' })).toBeVisible();
});

test('saving the profile doesn’t turn on document sharing that was turned off on another device', async ({
  page,
  platform,
  request,
  signIn,
}) => {
  await signIn(SEEKER);
  await signIn(SEEKER, request);
  const ME = '/api/jobs/profile/me';
  const share = async (preauth_nid: boolean) =>
    request.patch(ME, { data: { ...(await (await request.get(ME)).json()), preauth_nid } });
  await share(true);
  await page.goto('/account/jobs?tab=profile');
  const nid = page.getByRole('switch', { name: 'All employers can see my NID document' });
  await expect(nid).toBeChecked();
  await share(false);
  await page.getByLabel('Location').fill('Khulna');
  const years = page.getByLabel('Years of experience');
  await years.fill('1');
  await years.press('Backspace');
  await page.keyboard.type('8');
  platform.store.get(faults).add({ path: ME, method: 'PATCH', lost: true });
  await page.getByRole('button', { name: 'Save profile' }).click();
  await expect(nid).not.toBeChecked();
  const saved = { location: 'Khulna', years_experience: 8, preauth_nid: false };
  expect(await (await request.get(ME)).json()).toMatchObject(saved);
});

test('staff resolve reports and verify identities', async ({ page, signIn }) => {
  await signIn(SEEKER);
  await page.goto('/account/jobs');
  await page.getByRole('button', { name: 'View: Packer' }).click();
  const dialog = page.getByRole('dialog').first();
  await dialog.getByLabel('Cover note').fill('I can start tomorrow.');
  await dialog.getByRole('button', { name: /^Report / }).click();
  const report = page.getByRole('dialog', { name: 'Report this company' });
  await report.getByLabel('Details').press('Escape');
  await expect(dialog.getByLabel('Cover note')).toHaveValue('I can start tomorrow.');
  // Each of the two dialogs gives the focus back when it closes.
  await expect(dialog.getByRole('button', { name: /^Report / })).toBeFocused();
  await page.keyboard.press('Enter');
  await report.getByRole('combobox', { name: 'Reason' }).click();
  await page.getByRole('option', { name: 'Other' }).click();
  await report.getByRole('button', { name: 'Submit report' }).click();
  await expect(page.getByText('Report sent')).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('button', { name: 'View: Packer' })).toBeFocused();
  await page.goto('/account/jobs');
  await expect(page.getByRole('tab', { name: 'Moderation' })).toHaveCount(0);

  await signIn('founder@brimvale.example');
  await page.goto('/account/jobs');
  await page.getByRole('tab', { name: 'Moderation' }).click();
  await page.getByRole('button', { name: 'Dismiss' }).click();
  await expect(page.getByText('No pending reports.')).toBeVisible();
  await page.getByPlaceholder('New category name').fill('Drivers');
  await page.keyboard.press('Enter');
  await expect(page.getByText('(drivers)')).toBeVisible();
  await page.getByRole('button', { name: 'Verify NID' }).first().click();
  await expect(page.getByText('No NIDs waiting for review.')).toBeVisible();
});

test('staff can merge two companies with Bengali names, including their reports', async ({
  page,
  signIn,
}) => {
  await signIn(OWNER);
  await page.goto('/account/jobs?tab=companies');
  const dialog = page.getByRole('dialog');
  for (const name of ['মধু ঘর', 'মধুর ঘর']) {
    await page.getByRole('button', { name: 'New company' }).click();
    await dialog.getByLabel('Company').fill(name);
    await page.keyboard.press('Enter');
    await expect(dialog).toBeHidden();
  }
  await page.getByRole('button', { name: 'Manage jobs' }).last().click();
  await expect(page.getByText('No job postings yet.')).toBeVisible();
  for (const reason of ['duplicate_name', 'fraud']) {
    const data = { reason, detail: '' };
    expect((await page.request.post('/api/jobs/companies/মধুর-ঘর/report', { data })).ok()).toBe(true);
  }

  await signIn('founder@brimvale.example');
  await page.goto('/account/jobs?tab=moderation');
  await page.getByPlaceholder('target slug').first().fill('মধু-ঘর');
  await page.getByRole('button', { name: 'Merge' }).first().click();
  await expect(page.getByText('মধু ঘর', { exact: true })).toBeVisible();
  await page.getByRole('button', { name: 'Dismiss' }).click();
  await expect(page.getByText('No pending reports.')).toBeVisible();
});
