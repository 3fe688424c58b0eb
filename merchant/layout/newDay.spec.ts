import type { Page } from '@playwright/test';
import { addDays, monthEnd, today } from '../../common/values/days';
import { expect, test } from '../../e2e/fixtures';
import { shiftClock } from '../../e2e/testDay';
import { attendanceOf } from '../../services/crm/staff/attendance';
import { members } from '../../services/people';

/** In this time zone it is still yesterday when work begins in Bangladesh. */
test.use({ timezoneId: 'America/Los_Angeles' });

const AGENT = 'arif@honey.example';

/** Keeps a page open until the given time, by default 9:00 of the next morning. */
async function spendNight(page: Page, work: () => Promise<void>, until = `${addDays(today(), 1)}T09:00`) {
  const night = Date.parse(`${until}+06:00`) - Date.now();
  shiftClock(night);
  try {
    await page.evaluate(shiftClock, night);
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    await work();
  } finally {
    shiftClock(-night);
  }
}

test('a user who left the page open overnight can check in the next morning', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  const { user_id } = company.get(members).find(({ email }) => email === AGENT) ?? { user_id: 0 };
  const now = Date.now();
  Object.assign(attendanceOf(company, user_id, today()), { check_in_at: now - 60_000, check_out_at: now });
  await enterCrm(AGENT, '/account/activities');
  await page.getByText('Attendance', { exact: true }).click();
  const attendance = page.getByRole('region', { name: 'Today' });
  await expect(attendance).toContainText('→');
  await expect(attendance.getByRole('button')).toHaveCount(0);
  await spendNight(page, async () => {
    await attendance.getByRole('button', { name: 'Check in' }).click();
    await expect(attendance.getByRole('button', { name: 'Check out' })).toBeVisible();
  });
});

test('the default dates of a report change at midnight, but not those that the user has chosen', async ({
  page,
  enterCrm,
}) => {
  const day = today();
  for (const path of ['/tellysales/kpi', '/upsell/tracking']) {
    await enterCrm('rahima@honey.example', path);
    await expect(page.getByLabel('To', { exact: true })).toHaveValue(day);
    // Typed digit by digit, as an intermediate date must not replace what was typed.
    const [year, month, date] = addDays(day, -3).split('-');
    await page.getByLabel('From', { exact: true }).pressSequentially(`${month}${date}${year}`);
    await spendNight(page, async () => {
      await expect(page.getByLabel('To', { exact: true })).toHaveValue(addDays(day, 1));
      await expect(page.getByLabel('From', { exact: true })).toHaveValue(addDays(day, -3));
    });
  }
});

test('a page that wakes up offline shows no error, and loads the new day once it is online', async ({
  page,
  enterCrm,
}) => {
  await enterCrm('rahima@honey.example', '/follow-ups');
  const summary = page.getByRole('status').filter({ hasText: 'overdue' });
  const before = await summary.innerText();
  await page.context().setOffline(true);
  await spendNight(page, async () => {
    await expect(summary).toHaveText(before, { useInnerText: true });
    await expect(page.getByRole('button', { name: 'Retry' })).toHaveCount(0);
    await page.context().setOffline(false);
    await expect(summary).not.toHaveText(before, { useInnerText: true });
  });
});

test('an attendance dialog opened in the last night of a month stays open after midnight', async ({
  page,
  platform,
  enterCrm,
}) => {
  const last = monthEnd(today());
  const dialog = page.getByRole('dialog', { name: `Jahid Hasan · ${last}` });
  await enterCrm('rahima@honey.example', '/hrm/attendance');
  const keepOpenOvernight = async () => {
    await page.getByRole('button', { name: `Jahid Hasan, ${last}` }).click();
    await dialog.getByLabel('Note').fill('Packed until late');
    await spendNight(page, async () => {
      await page.waitForLoadState('networkidle');
      await dialog.getByRole('button', { name: 'Save' }).click();
      await expect(dialog).toBeHidden();
    });
  };
  await spendNight(page, keepOpenOvernight, `${last}T23:58`);
  expect(attendanceOf(platform.store.company(1), 12, last).note).toBe('Packed until late');
});
