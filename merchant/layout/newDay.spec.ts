import type { Page } from '@playwright/test';
import { addDays, today } from '../../common/days';
import { expect, test } from '../../e2e/fixtures';
import { shiftClock } from '../../e2e/testDay';
import { markOf } from '../../services/crm/staff/attendance';
import { members } from '../../services/people';

/** There it is still yesterday while people in Bangladesh begin to work. */
test.use({ timezoneId: 'America/Los_Angeles' });

const AGENT = 'arif@honey.example';

/** Lets a page stay open until nine o'clock of the next morning. */
async function sleepOver(page: Page, work: () => Promise<void>) {
  const night = Date.parse(`${addDays(today(), 1)}T09:00+06:00`) - Date.now();
  shiftClock(night);
  try {
    await page.evaluate(shiftClock, night);
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    await work();
  } finally {
    shiftClock(-night);
  }
}

test('whoever left the page open last night can check in this morning', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  const { user_id } = company.get(members).find(({ email }) => email === AGENT) ?? { user_id: 0 };
  const now = Date.now();
  Object.assign(markOf(company, user_id, today()), { check_in_at: now - 60_000, check_out_at: now });
  await enterCrm(AGENT, '/account/activities');
  await page.getByText('Attendance', { exact: true }).click();
  const attendance = page.getByRole('region', { name: 'Today' });
  await expect(attendance).toContainText('→');
  await expect(attendance.getByRole('button')).toHaveCount(0);
  await sleepOver(page, async () => {
    await attendance.getByRole('button', { name: 'Check in' }).click();
    await expect(attendance.getByRole('button', { name: 'Check out' })).toBeVisible();
  });
});

test('the days of a report follow midnight, but for the one that somebody has chosen', async ({
  page,
  enterCrm,
}) => {
  const day = today();
  for (const path of ['/tellysales/kpi', '/upsell/tracking']) {
    await enterCrm('rahima@honey.example', path);
    await expect(page.getByLabel('To', { exact: true })).toHaveValue(day);
    await page.getByLabel('From', { exact: true }).fill(addDays(day, -3));
    await sleepOver(page, async () => {
      await expect(page.getByLabel('To', { exact: true })).toHaveValue(addDays(day, 1));
      await expect(page.getByLabel('From', { exact: true })).toHaveValue(addDays(day, -3));
    });
  }
});
