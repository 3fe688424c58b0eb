/*
 * Drives the sidebar in a real browser, through hover, keyboard, touch and a right-to-left layout.
 * Each test signs in with `enterCrm` and then finds elements by role, label or test id, so it also
 * checks the accessible names. The tests also cover companies stored on the device and switching
 * to another product.
 */
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { SAMPLE_PASSWORD } from '../../../services/people';

const OWNER = 'rahima@honey.example';

test('the menu opens on hover, and closes after a click on a link or outside', async ({ page, enterCrm }) => {
  await enterCrm(OWNER, '/orders/daily');
  const menu = page.getByTestId('app-sidebar');
  // Four pixels from the left edge is where the hidden sidebar reacts to the pointer.
  await page.mouse.move(4, 300);
  // This is the icon of a group, so clicking it expands the sidebar instead of opening a page.
  await menu.getByRole('button', { name: 'CRM' }).click();
  // The current page's group is open from the start, others open on hover.
  await expect(menu.getByRole('link', { name: 'Daily Orders' })).toHaveAttribute('aria-current', 'page');
  await menu.getByRole('button', { name: 'Products' }).hover();
  await menu.getByRole('link', { name: 'Bundle library' }).click();

  await expect(page).toHaveURL(/\/crm\/bundles$/);
  // The URL changes before the page is rendered, which then closes the menu.
  await expect(page.getByRole('heading', { name: 'Bundles' })).toBeVisible();
  // A hidden sidebar renders only its button, so no links are left in it.
  await expect(menu.getByRole('link')).toHaveCount(0);
  await page.mouse.move(600, 300);
  await page.mouse.move(4, 300);
  await menu.getByRole('button', { name: 'Expand sidebar' }).click();
  // The menu was mounted again for the new page: only the group with Bundles starts open, and the
  // CRM group from before is closed.
  await expect(menu.getByRole('button', { name: 'Products' })).toHaveAttribute('aria-expanded', 'true');
  await expect(menu.getByRole('button', { name: 'CRM' })).toHaveAttribute('aria-expanded', 'false');
  // Hits the area outside the panel, which collapses the sidebar to icons rather than hiding it.
  await page.mouse.click(900, 500);
  await expect(menu.getByRole('button', { name: 'Expand sidebar' })).toBeVisible();
});

test('the menu can be opened, searched and used by keyboard', async ({ page, enterCrm }) => {
  await enterCrm(OWNER);
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Expand sidebar' })).toBeFocused();
  const entries = page.getByTestId('app-sidebar').getByRole('link');
  await expect(entries.first()).toBeVisible();
  // Escape hides the entries but leaves the focus on the button, so the next Enter expands the
  // sidebar.
  await page.keyboard.press('Escape');
  await expect(entries).toHaveCount(0);
  await page.keyboard.press('Enter');
  // It is the same element with another label, which is why it still has the focus.
  await expect(page.getByRole('button', { name: 'Hide sidebar' })).toBeFocused();
  // The search field follows the button, so the typing goes there without a click.
  await page.keyboard.press('Tab');
  await page.keyboard.type('nothing');
  await expect(page.getByText('No menus match')).toBeVisible();
  await page.getByPlaceholder('Search menus…').fill('settle');
  // The first Tab reaches the button that clears the search, the second the first match. The
  // hidden sections take no focus.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Tab');
  await expect(page.getByRole('link', { name: 'Settlements' })).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/\/crm\/settlements$/);
});

test('a company created in the sidebar is stored on this device', async ({ page, enterCrm }) => {
  await enterCrm(OWNER);
  await page.getByRole('button', { name: 'Expand sidebar' }).click();
  // With nothing stored yet, the button carries the name of the service's company.
  await page.getByRole('button', { name: 'Sundarban Honey House' }).click();
  await page.getByRole('menuitem', { name: 'Create company' }).click();
  await page.getByLabel('Company name').fill(' North Branch ');
  // The sidebar must not hide while its dialog is open.
  await page.mouse.move(1200, 850);
  await page.getByRole('button', { name: 'Create company' }).click();
  await expect(page.getByRole('button', { name: 'North Branch' })).toBeVisible();

  await page.reload();
  await page.getByRole('button', { name: 'Expand sidebar' }).click();
  // After the reload the stored company is selected, as it comes before the service's company in
  // the initial choice.
  await page.getByRole('button', { name: 'North Branch' }).click();
  await page.getByLabel('Search companies').fill(' NORTH');
  // "NB" are the initials in the picture. The other company is filtered out, and the edit item is
  // there because a stored company isn't read-only.
  await expect(page.getByRole('menuitem')).toHaveText([
    'NBNorth Branch',
    'Edit company profile',
    'Create company',
  ]);
});

test('switches to another product, or shows an error and stays on the page', async ({
  page,
  context,
  platform,
  enterCrm,
}) => {
  // Requests of the context share their cookies with the page, so this sign-in also counts for the
  // calls that the page makes.
  await context.request.post('/api/auth/login', { data: { email: OWNER, password: SAMPLE_PASSWORD } });
  await enterCrm(OWNER);
  await page.mouse.move(4, 300);
  // Makes the first switch fail; the second click is expected to get through.
  platform.store.get(faults).add({ path: '/api/switch/erp', status: 502 });
  const erp = page.getByRole('button', { name: 'Switch to Brimvale ERP' });
  await erp.click();
  await expect(page.getByRole('alert')).toContainText('Account API error (502)');
  // The button is disabled only while a switch is pending, so after the failure it can be pressed
  // again.
  await erp.click();
  await expect(page).toHaveURL(/\/erp\/$/);
});

test.describe('on a phone', () => {
  // The width selects the drawer instead of the panel, and `tap` needs a context with touch.
  test.use({ viewport: { width: 390, height: 844 }, hasTouch: true });

  test('the menu is a drawer that opens groups by touch', async ({ page, enterCrm }) => {
    await enterCrm(OWNER);
    await page.getByRole('button', { name: 'Show sidebar' }).tap();
    const menu = page.getByRole('dialog');
    await menu.getByRole('button', { name: 'Sundarban Honey House' }).tap();
    // A ratio of 1 demands that the whole dropdown is visible, although there is little room
    // beside the drawer.
    await expect(page.getByRole('menu')).toBeInViewport({ ratio: 1 });
    // Closes only the company menu: the next steps still use the drawer.
    await page.keyboard.press('Escape');
    await menu.getByRole('button', { name: 'CRM' }).tap();
    await menu.getByRole('link', { name: 'Contacts' }).tap();
    await expect(page).toHaveURL(/\/crm\/contacts$/);
    await expect(menu).toBeHidden();
  });
});

test('the sidebar is on the right in right-to-left languages', async ({ page, enterCrm }) => {
  // Runs before the page's own scripts, so the language is set when the app starts.
  await page.addInitScript(() => localStorage.setItem('brimvale.lang', 'ar'));
  await enterCrm(OWNER);
  // Four pixels from the right edge of a page that is 1440 pixels wide.
  await page.mouse.move(1436, 300);
  await page.getByTestId('sidebar-expand').click();
  // This check waits until the sidebar has its full width, whereas `boundingBox` measures at once.
  await expect(page.getByTestId('app-sidebar')).toHaveCSS('width', '256px');
  const box = await page.getByTestId('app-sidebar').boundingBox();
  // The right edge of the box must be that of the page: 1184 + 256 = 1440. A missing box gives
  // null and fails.
  expect(box && box.x + box.width).toBe(1440);
});
