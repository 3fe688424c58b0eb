import { z } from 'zod';
import { int } from '../../../core/fields';
import { notFound, Refusal } from '../../../core/refusal';
import { type Store, table } from '../../../core/store';
import { ids, nonEmptyText } from '../../../crm/fields';
import { orders } from '../../../crm/orders/orders';
import { templateStyle } from '../../../crm/print/printDesign';
import { templatePdf } from '../../../crm/print/printPdf';
import { printRecord } from '../../../crm/print/printRecord';
import {
  makeDefault,
  type PrintTemplate,
  printTemplateOf,
  printTemplates,
} from '../../../crm/print/printTemplates';
import { requirePermission } from '../../../crm/userPermissions';
import { crm } from '../../../services';

const MANAGE = 'action.settings.print_templates.manage';
const PUBLISH = 'action.settings.print_templates.publish';

const BLOCKS = [
  'companyInfo',
  'logo',
  'customerInfo',
  'shippingInfo',
  'items',
  'prices',
  'totals',
  'status',
  'courier',
  'qrCode',
  'invoiceNo',
  'serial',
  'date',
  'notes',
] as const;

const category = z.enum(['invoice', 'sticker']);
const optional = {
  field_selection: z.partialRecord(z.enum(BLOCKS), z.boolean()).optional(),
  logo_url: nonEmptyText.nullable().optional(),
  status: z.enum(['draft', 'published']).optional(),
  style: templateStyle.optional(),
};
const scale = z.number().int().min(50).max(200);

const MAX_LOGO_BYTES = 2 * 1024 * 1024;
const logos = table((): File[] => []);

/** The chosen orders, without those that were deleted in the meantime. */
const printedOrders = (company: Store, chosen: readonly number[]) =>
  chosen.flatMap((id) => company.get(orders).find(id) ?? []);

/** Templates of invoices and stickers, and printing with them. */
export default [
  crm.post('/api/v1/orders/print/', { body: { order_ids: ids } }, ({ company, request, body }) => ({
    results: printedOrders(company, body.order_ids).map((order) => printRecord(company, order, request)),
  })),

  crm.get('/api/v1/print-templates/', { query: { category: category.optional() } }, ({ company, query }) =>
    company.get(printTemplates).filter((one) => !query.category || one.category === query.category),
  ),
  crm.get('/api/v1/print-templates/:id/', {}, ({ company, id }) => printTemplateOf(company, id)),

  crm.post(
    '/api/v1/print-templates/',
    { permission: MANAGE, body: { category, size_key: nonEmptyText, name: nonEmptyText, ...optional } },
    ({ company, body }) => {
      const all = company.get(printTemplates);
      const created: PrintTemplate = {
        id: company.next('print template', all.at(-1)?.id),
        status: 'draft',
        is_default: false,
        logo_url: null,
        field_selection: {},
        style: {},
        ...body,
      };
      all.push(created);
      return Response.json(created, { status: 201 });
    },
  ),
  crm.patch(
    '/api/v1/print-templates/:id/',
    {
      permission: [MANAGE, PUBLISH],
      body: {
        name: nonEmptyText.optional(),
        size_key: nonEmptyText.optional(),
        is_default: z.boolean().optional(),
        ...optional,
      },
    },
    ({ company, user, id, body }) => {
      const template = printTemplateOf(company, id);
      const { status, ...others } = body;
      if (status) requirePermission(user, PUBLISH);
      if (Object.keys(others).length > 0) requirePermission(user, MANAGE);
      Object.assign(template, body);
      if (body.is_default) makeDefault(company, template);
      return template;
    },
  ),
  crm.delete('/api/v1/print-templates/:id/', { permission: MANAGE }, ({ company, id }) => {
    const all = company.get(printTemplates);
    all.splice(all.indexOf(printTemplateOf(company, id)), 1);
  }),

  crm.post(
    '/api/v1/print-templates/logo-upload/',
    { permission: MANAGE, form: true, body: { file: z.instanceof(File) } },
    ({ company, body: { file } }) => {
      if (!['image/png', 'image/jpeg', 'image/webp'].includes(file.type)) {
        throw new Refusal(400, 'A logo is a PNG, JPEG or WebP picture.', 'invalid_file');
      }
      if (file.size > MAX_LOGO_BYTES) throw new Refusal(400, 'The logo is larger than 2 MB.', 'invalid_file');
      const count = company.get(logos).push(file);
      return { logo_url: `/media/print-logos/${company.tenantId}/${count}` };
    },
  ),
  crm.open.get('/media/print-logos/:company/:id', {}, ({ store, params, id }) => {
    const logo = store.company(Number(params.company)).get(logos)[id - 1];
    if (!logo) throw notFound('Logo');
    return new Response(logo, { headers: { 'Content-Type': logo.type, 'Cache-Control': 'max-age=3600' } });
  }),

  crm.get(
    '/api/v1/print-templates/:id/pdf/',
    { query: { order_id: int, scale: int.pipe(scale).optional(), grayscale: z.literal('1').optional() } },
    ({ company, id, query }) =>
      templatePdf(company, printTemplateOf(company, id), [company.get(orders).get(query.order_id)], {
        scale: query.scale,
        grayscale: query.grayscale === '1',
      }),
  ),
  crm.post(
    '/api/v1/print-templates/:id/pdf/',
    { body: { order_ids: ids, scale: scale.optional(), grayscale: z.literal(true).optional() } },
    ({ company, id, body: { order_ids, ...options } }) => {
      const chosen = printedOrders(company, order_ids);
      if (chosen.length === 0) throw notFound('Order');
      return templatePdf(company, printTemplateOf(company, id), chosen, options);
    },
  ),
];
