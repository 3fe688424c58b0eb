import { z } from 'zod';
import { dayOf } from '../../../../common/values/days';
import { workbook } from '../../../core/downloads';
import { int, text } from '../../../core/fields';
import type { Store } from '../../../core/store';
import { nonEmptyText, id as oneId } from '../../../crm/fields';
import {
  analyzeImport,
  cancelImport,
  changeImport,
  checkBucket,
  createImport,
  createProfile,
  executeImport,
  executionJson,
  failedRows,
  filterImportRows,
  importHistory,
  importJob,
  importJson,
  importProfiles,
  mapImport,
  progressJson,
  validateImport,
} from '../../../crm/sales/imports';
import { LEAD_STATUSES, leads } from '../../../crm/sales/leads';
import { salesBoard, salesRowJson } from '../../../crm/sales/salesRows';
import { colleague } from '../../../crm/staff/staff';
import { crm } from '../../../services';

/** Imports files into the buckets of both sales boards, and exports them. */
const WORK = ['action.contact.view_upsell_status', 'action.contact.view_tellysales_status'] as const;

const candidate = z.strictObject({
  target_field: z.string(),
  confidence: z.number(),
  confidence_percent: z.number(),
  reasons: z.array(z.string()),
});
const column = z.strictObject({
  source_header: z.string(),
  uploaded_column: z.string(),
  target_field: z.string().nullable(),
  status: z.enum(['auto_matched', 'manual', 'review_required', 'ignored', 'not_mapped']),
  confidence: z.number(),
  confidence_percent: z.number(),
  confidence_band: z.string(),
  requires_review: z.boolean(),
  match_method: z.string(),
  reasons: z.array(z.string()),
  sample_values: z.array(z.string()),
  candidates: z.array(candidate),
});
const action = z.enum(['skip', 'update', 'create_new', 'review']);
const nothing = z.strictObject({});

export default [
  crm.post(
    '/api/v1/contacts/smart-import/jobs/',
    {
      permission: WORK,
      form: true,
      body: {
        file: z.instanceof(File),
        target_bucket: z.string(),
        mode: z.enum(['smart', 'strict']),
        profile_id: int.optional(),
      },
    },
    async ({ company, user, body }) => importJson(company, await createImport(company, user, body)),
  ),

  crm.get('/api/v1/contacts/smart-import/jobs/:id/', { permission: WORK }, ({ company, id }) =>
    importJson(company, importJob(company, id)),
  ),

  crm.post(
    '/api/v1/contacts/smart-import/jobs/:id/analyze/',
    { permission: WORK, body: nothing },
    ({ company, id }) => importJson(company, analyzeImport(company, importJob(company, id))),
  ),

  crm.patch(
    '/api/v1/contacts/smart-import/jobs/:id/',
    {
      permission: WORK,
      body: {
        selected_sheet: z.string().optional(),
        header_row_index: z.number().int().min(1).optional(),
        profile_id: oneId.optional(),
      },
    },
    ({ company, id, body }) => importJson(company, changeImport(company, importJob(company, id), body)),
  ),

  crm.put(
    '/api/v1/contacts/smart-import/jobs/:id/mapping/',
    { permission: WORK, body: { mapping: z.array(column), remember_mapping: z.boolean() } },
    ({ company, id, body }) =>
      importJson(company, mapImport(company, importJob(company, id), body.mapping, body.remember_mapping)),
  ),

  crm.post(
    '/api/v1/contacts/smart-import/jobs/:id/validate/',
    { permission: WORK, body: nothing },
    ({ company, id }) => importJson(company, validateImport(company, importJob(company, id))),
  ),

  crm.get(
    '/api/v1/contacts/smart-import/jobs/:id/preview/',
    {
      permission: WORK,
      query: { filter: z.enum(['all', 'valid', 'warning', 'error', 'duplicate']), page: int, page_size: int },
    },
    ({ company, id, query: { filter, page, page_size } }) => {
      const job = importJob(company, id);
      const rows = filterImportRows(job, filter);
      return {
        rows: rows
          .slice((page - 1) * page_size, page * page_size)
          .map(({ isUnusable, normalized_data, ...row }) => ({
            ...row,
            normalized_data: { ...normalized_data },
          })),
        total: rows.length,
        job: importJson(company, job),
      };
    },
  ),

  crm.post(
    '/api/v1/contacts/smart-import/jobs/:id/execute/',
    {
      permission: WORK,
      body: {
        scope: z.enum(['valid', 'all']),
        row_duplicate_actions: z.record(z.string().regex(/^\d+$/), action).optional(),
      },
    },
    async ({ company, user, id, body: { scope, row_duplicate_actions = {} } }) =>
      executionJson(
        company,
        await executeImport(company, user, importJob(company, id), scope, row_duplicate_actions),
      ),
  ),

  crm.get('/api/v1/contacts/smart-import/jobs/:id/progress/', { permission: WORK }, ({ company, id }) =>
    progressJson(company, importJob(company, id)),
  ),

  crm.post(
    '/api/v1/contacts/smart-import/jobs/:id/cancel/',
    { permission: WORK, body: nothing },
    ({ company, id }) => importJson(company, cancelImport(importJob(company, id))),
  ),

  crm.get('/api/v1/contacts/smart-import/jobs/:id/errors.xlsx', { permission: WORK }, ({ company, id }) =>
    workbook(`import_errors_${id}.xlsx`, failedRows(importJob(company, id))),
  ),

  crm.get('/api/v1/contacts/smart-import/profiles/', { permission: WORK }, ({ company }) => ({
    results: company.get(importProfiles),
  })),

  crm.post(
    '/api/v1/contacts/smart-import/profiles/',
    {
      permission: WORK,
      body: {
        name: nonEmptyText,
        mappings: z.array(
          z.strictObject({
            source_header: z.string(),
            target_field: z.string(),
            confidence: z.number().int().min(0).max(100),
          }),
        ),
      },
    },
    ({ company, body }) => createProfile(company, body),
  ),

  crm.get('/api/v1/contacts/smart-import/history/', { permission: WORK }, ({ company }) => ({
    results: importHistory(company).map((job) => importJson(company, job)),
  })),

  crm.get(
    '/api/v1/contacts/upsell-status-io/export/',
    { permission: WORK, query: { bucket: text } },
    ({ company, query: { bucket } }) => {
      checkBucket(company, bucket);
      if (bucket === 'raw_data') return workbook(`${bucket}_export.xlsx`, [HEADINGS, ...leadCells(company)]);
      const rows = (salesBoard(company).get(bucket) ?? []).map((row) => {
        const { full_name, primary_phone, order, assigned_user } = salesRowJson(company, row);
        const goods = order.items.map((item) => `${item.item_name} × ${item.qty}`).join(', ');
        const place = [order.ship_address, order.ship_thana, order.ship_district].filter(Boolean).join(', ');
        return [
          full_name,
          primary_phone ?? '',
          place,
          order.invoice_no,
          dayOf(order.placed_at),
          order.status_label_en,
          goods,
          order.grand_total,
          assigned_user?.full_name ?? '',
        ];
      });
      return workbook(`${bucket}_export.xlsx`, [HEADINGS, ...rows]);
    },
  ),
];

/** Raw data of the telesales board: leads without an order yet. */
const leadCells = (company: Store) =>
  company
    .get(leads)
    .map((lead) => [
      lead.full_name,
      lead.primary_phone,
      lead.address,
      '',
      dayOf(lead.created_at),
      LEAD_STATUSES.find(({ code }) => code === lead.sub_status)?.label_bn ?? lead.sub_status,
      '',
      '',
      colleague(company, lead.assignee)?.full_name ?? '',
    ]);

const HEADINGS = [
  'Name',
  'Phone',
  'Address',
  'Invoice',
  'Date',
  'Status',
  'Products',
  'Total',
  'Assigned to',
];
