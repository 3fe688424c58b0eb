import { hashKey, queryOptions } from '@tanstack/react-query';
import { goneFrom, newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { changesOf, type Edit, mergeEdit } from '../../../common/office/calls/mergeEdit';
import { buildQuery, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { type Order, type OrderItem, orderKeys } from '../orders/orders';
import { del, get, patch, post } from '../request';
import { readOrderCustomFields } from '../settings/customFields';
import { settingsKeys } from '../settings/settingsKeys';
import type { PrintLayout, TemplateCategory } from './printLayout';

/** Templates for invoices and stickers, and their logos. */

export interface PrintTemplate {
  id: number;
  name: string;
  category: TemplateCategory;
  /** A paper's key, or `custom`. */
  size_key: string;
  status: 'draft' | 'published';
  is_default: boolean;
  logo_url: string | null;
  /** Which blocks the built-in renderers show. Missing ones are shown. */
  field_selection: Partial<PrintBlocks>;
  style: TemplateStyle;
}

/** The blocks of the built-in invoice and sticker, in the order in which they are offered. */
export const PRINT_BLOCKS = [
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
export type PrintBlock = (typeof PRINT_BLOCKS)[number];
export type PrintBlocks = Record<PrintBlock, boolean>;

/** The details of the business that are printed. */
export interface BrandInfo {
  businessName: string;
  businessAddress: string;
  businessPhone: string;
  businessEmail: string;
  businessWebsite: string;
  logoUrl: string;
}

export interface TemplateStyle extends Partial<Omit<BrandInfo, 'logoUrl'>> {
  fontFamily?: string;
  fontSizePt?: number;
  textColor?: string;
  backgroundColor?: string;
  borderStyle?: 'none' | 'solid' | 'dashed';
  borderWidthPx?: number;
  borderColor?: string;
  marginMm?: number;
  /** An order that matches all of these rules is printed with this template. */
  assignRules?: AssignRule[];
  /** If missing, the template is printed by the built-in renderers. */
  designer?: PrintLayout;
  /** Earlier designs, newest first, at most five. */
  designer_history?: DesignerHistoryEntry[];
}

export interface AssignRule {
  field: string;
  op: 'nonempty' | 'empty' | '=' | '!=' | '>' | '<' | 'contains' | '!contains';
  value?: string;
}

export interface DesignerHistoryEntry {
  /** When it was replaced. */
  at: string;
  layout: PrintLayout;
}

/** An order with everything that can be printed of it. */
export interface PrintOrder extends Omit<Order, 'shipment_summary' | 'items'> {
  items?: (OrderItem & { unit_cost?: string; is_original?: boolean })[];
  status_id?: number;
  created_at?: string;
  tags?: string[] | null;
  utm?: { source?: string | null; campaign?: string | null } | null;
  confirm_rate?: number | string | null;
  contact_address?: string | null;
  contact_district?: string | null;
  contact_area?: string | null;
  shipment_summary?: {
    awb_no: string | null;
    courier_name: string | null;
    status: string | null;
    cod_amount?: string | null;
    charge?: string | null;
    label_url?: string | null;
    booked_at?: string | null;
    last_sync_at?: string | null;
  } | null;
}

/** Not cached between dialogs: a colleague may have changed the address or recorded a payment since. */
export const printOrdersQuery = (orderIds: readonly number[]) =>
  queryOptions({
    queryKey: [...orderKeys.all, 'print', orderIds],
    queryFn: async () => {
      const body = { order_ids: orderIds };
      return (await post<{ results: PrintOrder[] }>('/api/v1/orders/print/', body)).results;
    },
    gcTime: 0,
  });

/** The custom field values of the orders, by order id. */
export const printedCustomFieldsQuery = (orderIds: readonly number[]) =>
  queryOptions({
    queryKey: [...orderKeys.all, 'print custom fields', orderIds],
    queryFn: () => readOrderCustomFields(orderIds),
    gcTime: 0,
  });

const TEMPLATES = '/api/v1/print-templates/';
export const templatePath = (id: number) => `${TEMPLATES}${id}/`;

const listPrintTemplates = (category?: TemplateCategory) =>
  get<PrintTemplate[]>(`${TEMPLATES}${buildQuery({ category: whenSet(category) })}`);
const getPrintTemplate = (id: number) => get<PrintTemplate>(templatePath(id));

export const printTemplateQueries = {
  list: (category?: TemplateCategory) =>
    queryOptions({
      queryKey: settingsKeys.printTemplates(category),
      queryFn: () => listPrintTemplates(category),
    }),
  detail: (id: number) =>
    queryOptions({ queryKey: settingsKeys.printTemplate(id), queryFn: () => getPrintTemplate(id) }),
  /** For the designer. Not cached, as others may have changed the template since another page loaded it. */
  fresh: (id: number) =>
    queryOptions({
      queryKey: [...settingsKeys.printTemplate(id), 'fresh'],
      queryFn: () => getPrintTemplate(id),
      gcTime: 0,
    }),
};

/**
 * The fields of a template that a page edits. The page may know only a part of the style and the blocks, but the
 * service replaces both as a whole.
 */
export type TemplateFields = Partial<Omit<PrintTemplate, 'id' | 'category'>>;
export type TemplateEdit = Edit<TemplateFields>;
type Sides = Omit<TemplateEdit, 'id'>;

const HISTORY_LIMIT = 5;

/** Ignores the order of keys, which the service may change. */
export const isSameValue = (one: unknown, other: unknown): boolean => hashKey([one]) === hashKey([other]);

/**
 * Flattens the settings, so that colleagues can edit different ones at the same time. The design and the rules count
 * as one setting each.
 */
const flat = ({ style, field_selection, ...fields }: TemplateFields): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries({ ...fields, ...style, ...field_selection }).map(([name, value]) => [
      name,
      typeof value === 'object' && value !== null ? hashKey([value]) : value,
    ]),
  );

const changedParts = ({ opened, edited }: Sides) => changesOf(flat(opened), flat(edited));

/**
 * The request body that applies an edit to the stored template. Throws if a colleague has changed the same setting
 * since. Saving a design, changed or not, adds the previous one to the history.
 */
export function buildTemplateUpdate(edit: Sides, stored: PrintTemplate, at: string): TemplateFields {
  mergeEdit(flat(edit.opened), flat(edit.edited), flat(stored));
  const names = changedParts(edit);
  const changed = (part: object) =>
    Object.fromEntries(Object.entries(part).filter(([name]) => name in names));
  const { style, field_selection, ...fields } = edit.edited;
  const { designer, designer_history = [] } = stored.style ?? {};
  const history = designer && style && 'designer' in style && [{ at, layout: designer }, ...designer_history];
  return {
    ...changed(fields),
    ...(style && {
      style: {
        ...stored.style,
        ...changed(style),
        ...(history && { designer_history: history.slice(0, HISTORY_LIMIT) }),
      },
    }),
    ...(field_selection && { field_selection: { ...stored.field_selection, ...changed(field_selection) } }),
  };
}

/** Whether an edit with a lost response was applied. */
export function isTemplateEditApplied(edit: Sides, stored: PrintTemplate): boolean {
  const now = flat(stored);
  return Object.entries(changedParts(edit)).every(([name, value]) => now[name] === value);
}

export type NewPrintTemplate = Pick<PrintTemplate, 'category' | 'size_key' | 'name'> &
  Partial<Pick<PrintTemplate, 'style' | 'field_selection' | 'logo_url' | 'status'>>;

/** All lists and templates, as setting a new default unsets the previous one. */
const invalidates = () => [['settings', 'printTemplates']];

export const printTemplateChanges = {
  create: defineChange({
    send: (template: NewPrintTemplate) => post<PrintTemplate>(TEMPLATES, template),
    invalidates,
    retry: newIn(
      ({ category }) => listPrintTemplates(category),
      (template, { name, size_key, style }) =>
        containsValues(template, { name, size_key }) &&
        isSameValue(template.style?.designer, style?.designer),
    ),
  }),
  /** Keeps what others have changed in the template since it was opened. */
  save: defineChange({
    async send({ id, ...edit }: TemplateEdit) {
      const fields = buildTemplateUpdate(edit, await getPrintTemplate(id), new Date().toISOString());
      return patch<PrintTemplate>(templatePath(id), fields);
    },
    invalidates,
    retry: {
      isEdit: true,
      async find({ id, ...edit }) {
        const now = await getPrintTemplate(id);
        return isTemplateEditApplied(edit, now) ? now : undefined;
      },
    },
  }),
  remove: defineChange({
    send: ({ id }: { id: number }) => del(templatePath(id)),
    invalidates,
    retry: goneFrom(
      () => listPrintTemplates(),
      (template, { id }) => template.id === id,
    ),
  }),
  /** Only uploads the file: the returned URL still has to be saved in the template. */
  uploadLogo: defineChange({
    send(file: File) {
      const form = new FormData();
      form.append('file', file);
      return post<{ logo_url: string }>(`${TEMPLATES}logo-upload/`, form);
    },
    invalidates: () => [],
    retry: 'idempotent',
  }),
};
