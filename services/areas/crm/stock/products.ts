import { z } from 'zod';
import { decimal, text } from '../../../core/fields';
import { productPicture } from '../../../crm/stock/pictures';
import { addVariant, createProduct, productOf, products, updateProduct } from '../../../crm/stock/products';
import { crm } from '../../../services';

const STATUSES = ['draft', 'published', 'archived'] as const;

const fields = {
  sku: z.string(),
  name_bn: z.string(),
  name_en: z.string().optional(),
  category: z.string().optional(),
  brand: z.string().optional(),
  barcode: z.string().optional(),
  cost_price: decimal.optional(),
  sell_price: decimal.optional(),
  status: z.enum(STATUSES).optional(),
};

export default [
  crm.get(
    '/api/v1/products/',
    { query: { status: z.enum(STATUSES).optional(), category: text.optional(), q: text.optional() } },
    ({ company, query: { status, category, q } }) => {
      const contains = (text: string, typed = '') => text.toLowerCase().includes(typed.toLowerCase());
      return company
        .get(products)
        .filter(
          (one) =>
            (!status || one.status === status) &&
            contains(one.category, category) &&
            contains(`${one.sku} ${one.name_bn} ${one.name_en}`, q),
        );
    },
  ),

  crm.post('/api/v1/products/', { permission: 'feature.product', body: fields }, ({ company, body }) =>
    createProduct(company, body),
  ),

  crm.get('/api/v1/products/:id/', {}, ({ company, id }) => productOf(company, id)),

  crm.patch(
    '/api/v1/products/:id/',
    { permission: 'feature.product', body: z.strictObject(fields).partial() },
    ({ company, id, body }) => updateProduct(company, productOf(company, id), body),
  ),

  crm.post(
    '/api/v1/products/:id/variants/',
    {
      permission: 'feature.product',
      body: {
        sku: z.string(),
        attrs: z.strictObject({ size: z.string().min(1).optional(), color: z.string().min(1).optional() }),
        cost_price: decimal.nullable(),
        sell_price: decimal.nullable(),
      },
    },
    ({ company, id, body }) => addVariant(company, productOf(company, id), body),
  ),

  crm.open.get('/media/products/:file', {}, ({ params }) => productPicture(params.file ?? '')),
];
