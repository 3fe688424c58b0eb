import { expect, test } from '../../../../e2e/fixtures';
import { faults } from '../../../../services/core/faults';
import { shipments } from '../../../../services/crm/orders/shipments';
import type { Platform } from '../../../../services/platform';

const OWNER = 'rahima@honey.example';

function parcelsIn({ store }: Platform, status: string) {
  const book = store.company(1).get(shipments);
  const parcels = [];
  for (let id = 1; parcels.length < 2; id++) if (book.get(id).status === status) parcels.push(book.get(id));
  return parcels;
}

test('several parcels can be entered with a barcode scanner, and each gets a result', async ({
  page,
  platform,
  enterCrm,
}) => {
  const [moving, other] = parcelsIn(platform, 'in_transit');
  const [arrived] = parcelsIn(platform, 'delivered');
  await enterCrm(OWNER, '/orders/scanner');
  await expect(page.getByRole('button', { name: 'Scan 0' })).toBeDisabled();
  await expect(page.getByRole('button', { name: 'Remove' })).toBeDisabled();
  await page.getByRole('combobox', { name: 'Target status' }).selectOption('delivered');
  await page.getByRole('textbox', { name: 'AWB' }).focus();
  await page.keyboard.type(` ${moving?.awb_no}\nXX-1\n${arrived?.awb_no}\n`);
  await page.getByRole('button', { name: 'Scan 3' }).click();

  const results = page.getByRole('region', { name: 'Results (3)' }).getByRole('row');
  await expect(results).toHaveText([
    /^AWB/,
    `${moving?.awb_no}#${moving?.order_id}in_transitdeliveredYes`,
    'XX-1—not_foundnot_foundNo',
    `${arrived?.awb_no}#${arrived?.order_id}delivereddeliveredNo`,
  ]);
  await expect(results.getByRole('link')).toHaveCount(2);

  // The parcel is returned meanwhile, and the next scan doesn't change its status.
  if (moving) moving.status = 'returning';
  await expect(page.getByRole('textbox', { name: 'AWB' }).last()).toBeFocused();
  await page.keyboard.type(`${other?.awb_no}`);
  platform.store.get(faults).add({ path: '/crm/api/v1/orders/scan/', method: 'POST', times: 2, status: 503 });
  // The unknown number stays in its row, to be corrected.
  await page.getByRole('button', { name: 'Scan 2' }).click();
  await expect(page.getByRole('main').getByRole('alert')).toHaveText(
    'Something went wrong at Brimvale. Try again in a few minutes.',
  );
  await expect(results).toHaveCount(0);
  // The next parcel can be scanned at once.
  await expect(page.getByRole('textbox', { name: 'AWB' }).last()).toBeFocused();
  await page.getByRole('button', { name: 'Scan 2' }).click();
  await expect(page.getByRole('region', { name: 'Results (2)' })).toContainText(`${other?.awb_no}`);
  expect([moving?.status, other?.status]).toEqual(['returning', 'delivered']);

  await page.getByRole('combobox', { name: 'Target status' }).first().selectOption('hold');
  await page.getByRole('button', { name: 'Scan 2' }).click();
  await expect(page.getByRole('region', { name: 'Results (2)' })).toContainText('returningholdYes');
});

test('the camera adds each parcel once, and is turned off by "Stop camera"', async ({ page, enterCrm }) => {
  // Mocks the camera and the barcode reader, whose successive results are in `codes`.
  await page.addInitScript(() => {
    const codes = ['SF-1', 'SF-1', null, 'SF-1', 'SF-2', 'SF-2'];
    Object.assign(window, {
      BarcodeDetector: class {
        detect = async () => [codes.shift()].flatMap((rawValue) => (rawValue ? { rawValue } : []));
      },
      tracks: [],
    });
    navigator.mediaDevices.getUserMedia = async () => {
      const stream = document.createElement('canvas').captureStream();
      Object.assign(window, { tracks: stream.getTracks() });
      return stream;
    };
  });
  await enterCrm(OWNER, '/orders/scanner');
  await page.getByRole('button', { name: 'Use camera' }).click();
  await expect(page.getByRole('textbox', { name: 'AWB' })).toHaveCount(2);
  await expect(page.getByRole('textbox', { name: 'AWB' }).first()).toHaveValue('SF-1');
  await expect(page.getByRole('textbox', { name: 'AWB' }).last()).toHaveValue('SF-2');
  await page.getByRole('button', { name: 'Stop camera' }).click();
  const states = () =>
    page.evaluate(() =>
      (window as unknown as { tracks: MediaStreamTrack[] }).tracks.map((one) => one.readyState),
    );
  expect(await states()).toEqual(['ended']);

  // As on a phone that opens the page without HTTPS.
  await page.addInitScript(() => Object.defineProperty(window, 'isSecureContext', { value: false }));
  await page.reload();
  await expect(page.getByText('The camera works only when this page is opened with https://')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Use camera' })).toBeHidden();
});
