import { expect, test } from '../../../e2e/fixtures';
import { products } from '../../../services/crm/stock/products';

const OWNER = 'rahima@honey.example';

test('a product can be imported from the web store with its image, and get variants', async ({
  page,
  platform,
  enterCrm,
}) => {
  const catalogue = platform.store.company(1).get(products);
  await page.clock.install();
  await enterCrm(OWNER, '/products');
  await page.getByRole('button', { name: 'Sync from website' }).click();
  await expect(page.getByText('Sync started')).toBeVisible();
  // The sync runs in the background, and the list is refetched automatically.
  await expect.poll(() => catalogue.some(({ sku }) => sku === 'TSH-WEB')).toBe(true);
  await page.clock.fastForward(31_000);
  await expect(page.getByRole('img', { name: 'মৌচাক হুডি' })).toBeVisible();

  await page.getByPlaceholder('Name or SKU').fill('TSH-WEB');
  await expect(page.getByText('HNY-SUN')).toBeHidden();
  await page.getByRole('link', { name: 'মৌচাক হুডি' }).click();
  await expect(page.getByRole('img', { name: 'মৌচাক হুডি 2' })).toBeVisible();

  const sku = page.getByLabel('SKU');
  const add = page.getByRole('button', { name: 'Add variant' });
  await expect(add).toBeDisabled();
  await sku.fill('HNY-SUN');
  await page.getByLabel('Size').fill('L');
  await add.click();
  const refused = page.getByRole('listitem').filter({ hasText: 'The SKU HNY-SUN is taken.' });
  await refused.getByRole('button', { name: 'Edit' }).click();
  await expect(page.getByLabel('Size')).toHaveValue('L');

  // The variant is saved, but the response is lost.
  await page.request.post('/_control/faults', {
    data: { path: '/crm/api/v1/products/', method: 'POST', lost: true },
  });
  await sku.fill(' TSH-WEB-L ');
  await add.click();
  await expect(sku).toBeFocused();
  await expect(sku).toHaveValue('');
  const sizes = catalogue.find((product) => product.sku === 'TSH-WEB')?.variants;
  expect(sizes?.map(({ attrs }) => attrs)).toEqual([{ size: 'M' }, { size: 'L' }]);
});

test('a new product is saved once, and a refused one keeps its input', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/products/new');
  await page.getByLabel('SKU').fill('HNY-SUN');
  await page.getByLabel('Name (Bengali)').fill('নতুন মধু');
  const cost = page.getByLabel('Cost price');
  await page.getByLabel('Sell price').fill('100');
  await page.getByLabel('Barcode').fill('৮৯৪১১০');
  // The error that the field shows on blur moves the button, but the click still counts.
  await cost.fill('1.250,50');
  const save = page.getByRole('button', { name: 'Save' });
  await save.click();
  await expect(cost).toHaveAccessibleDescription('Write it like 1250.50');
  await expect(cost).toBeFocused();
  await cost.fill('75');
  await expect(page.getByText('Margin: 25.0%')).toBeVisible();
  await save.click();
  await expect(page.getByRole('alert')).toContainText('is taken');
  await page.getByLabel('SKU').fill('HNY-2027');
  await save.dblclick();
  await expect(page.getByRole('heading', { name: 'নতুন মধু' })).toBeVisible();
  await expect(page.getByText('No variants yet')).toBeVisible();
  const made = platform.store
    .company(1)
    .get(products)
    .filter(({ sku }) => sku === 'HNY-2027');
  expect(made).toMatchObject([{ cost_price: '75', sell_price: '100', status: 'draft', barcode: '894110' }]);
});

test('an edit is saved despite a lost response, and keeps the changes of another user', async ({
  page,
  platform,
  enterCrm,
}) => {
  const [honey] = platform.store.company(1).get(products);
  if (!honey) throw new Error('There are no products');
  await enterCrm(OWNER, `/products/${honey.id}/edit`);
  await page.getByLabel('Brand').fill('Sundarban');
  honey.sell_price = '991';
  await page.request.post('/_control/faults', {
    data: { path: `/crm/api/v1/products/${honey.id}/`, method: 'PATCH', lost: true },
  });
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page).toHaveURL(new RegExp(`/products/${honey.id}$`));
  expect(honey).toMatchObject({ brand: 'Sundarban', sell_price: '991' });
});
