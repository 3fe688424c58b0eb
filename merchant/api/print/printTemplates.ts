import { hashKey, queryOptions } from '@tanstack/react-query';
import { holds } from '../../../common/holds';
import { ApiError } from '../../../common/office/calls/ApiError';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeFields } from '../../../common/office/calls/mergeEdit';
import { buildQuery, whenSet } from '../../../common/office/calls/query';
import { newIn } from '../../../common/sendOnce';
import { API_BASE } from '../../frame/addresses';
import { useAuthStore } from '../../frame/session';
import { type Order, type OrderItem, orderKeys } from '../orders/orders';
import { del, get, patch, post } from '../request';
import { readOrderCustomFields } from '../settings/customFields';
import { settingsKeys } from '../settings/settingsKeys';
import type { PrintLayout, TemplateCategory } from './printLayout';

/** How invoices and stickers look: templates, their logos, and the service's own PDF of them. */

export interface PrintTemplate {
  id: number;
  name: string;
  category: TemplateCategory;
  /** A paper's key, or `custom`. */
  size_key: string;
  status: 'draft' | 'published';
  is_default: boolean;
  logo_url: string | null;
  /** Which blocks the built-in renderers show; one that is missing shows. */
  field_selection: Record<string, boolean>;
  style: TemplateStyle;
}

/** The business as it is printed. */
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
  /** When all of them hold for an order, it prints with this template. */
  assignRules?: AssignRule[];
  /** A template without it prints by the built-in renderers. */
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

/** Under the orders' key: whoever corrects an address prints the new one. */
export const printOrdersQuery = (orderIds: readonly number[]) =>
  queryOptions({
    queryKey: [...orderKeys.all, 'print', orderIds],
    queryFn: async () => {
      const body = { order_ids: orderIds };
      return (await post<{ results: PrintOrder[] }>('/api/v1/orders/print/', body)).results;
    },
    staleTime: 300_000,
  });

/** What the orders' own fields hold, by the order's id. */
export const printedCustomFieldsQuery = (orderIds: readonly number[]) =>
  queryOptions({
    queryKey: [...orderKeys.all, 'print custom fields', orderIds],
    queryFn: () => readOrderCustomFields(orderIds),
    staleTime: 300_000,
  });

const TEMPLATES = '/api/v1/print-templates/';
const templatePath = (id: number) => `${TEMPLATES}${id}/`;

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
};

/** Stay out of the body when absent. */
export type NewPrintTemplate = Pick<PrintTemplate, 'category' | 'size_key' | 'name'> &
  Partial<Pick<PrintTemplate, 'style' | 'field_selection' | 'logo_url' | 'status'>>;
export type PrintTemplateFields = Omit<PrintTemplate, 'id' | 'category'>;

interface Customization extends Edit<Pick<PrintTemplate, 'name' | 'logo_url' | 'is_default'>> {
  /** What changes of them. */
  style: Partial<TemplateStyle>;
  field_selection: Record<string, boolean>;
}

export interface PdfRequest extends PdfOptions {
  templateId: number;
  templateName: string;
  orderIds: readonly number[];
}

/** Whatever order the service keeps the keys in. */
export const isSameValue = (one: unknown, other: unknown): boolean => hashKey([one]) === hashKey([other]);

/** Every list and every template: one that becomes the default takes that from another. */
const touches = () => [['settings', 'printTemplates']];

export const printTemplateChanges = {
  create: defineChange({
    send: (template: NewPrintTemplate) => post<PrintTemplate>(TEMPLATES, template),
    touches,
    again: newIn(
      ({ category }) => listPrintTemplates(category),
      (template, { name, size_key, style }) =>
        holds(template, { name, size_key }) && isSameValue(template.style?.designer, style?.designer),
    ),
  }),
  /** `style` replaces the whole of the old one. */
  update: defineChange({
    send: ({ id, ...fields }: Partial<PrintTemplateFields> & { id: number }) =>
      patch<PrintTemplate>(templatePath(id), fields),
    touches,
    again: 'harmless',
  }),
  /** Changes parts of the look. The rest is read just before: somebody may have saved a new design meanwhile. */
  customize: defineChange({
    async send({ id, style, field_selection, ...edit }: Customization) {
      const stored = await getPrintTemplate(id);
      return patch<PrintTemplate>(templatePath(id), {
        ...mergeFields(edit, stored),
        style: { ...stored.style, ...style },
        field_selection: { ...stored.field_selection, ...field_selection },
      });
    },
    touches,
    again: 'harmless',
  }),
  remove: defineChange({
    send: async ({ id }: { id: number }) => {
      await del(templatePath(id));
      return { id };
    },
    touches,
    // Gone already when the first attempt has counted.
    again: async ({ id }) =>
      (await listPrintTemplates()).some((template) => template.id === id) ? undefined : { id },
  }),
  /** One file for all the orders. */
  drawPdf: defineChange({
    send: ({ templateId, orderIds, scale, grayscale }: PdfRequest) =>
      fetchTemplatePdfForOrders(templateId, orderIds, { scale, grayscale }),
    touches: () => [],
    again: 'harmless',
  }),
  /** The answer's address belongs to the template only when it is saved there. */
  uploadLogo: defineChange({
    send(file: File) {
      const form = new FormData();
      form.append('file', file);
      return post<{ logo_url: string }>(`${TEMPLATES}logo-upload/`, form);
    },
    touches: () => [],
    again: 'harmless',
  }),
};

interface PdfOptions {
  scale?: number;
  grayscale?: boolean;
}

/** The PDF that the service draws of a saved template for one order. */
export const fetchTemplatePdfForOrder = (
  templateId: number,
  orderId: number,
  { scale = 100, grayscale }: PdfOptions = {},
) =>
  fetchPdf(
    `${templatePath(templateId)}pdf/${buildQuery({
      order_id: String(orderId),
      scale: scale === 100 ? undefined : String(scale),
      grayscale: grayscale ? '1' : undefined,
    })}`,
  );

/** One PDF for all of them. */
export const fetchTemplatePdfForOrders = (
  templateId: number,
  orderIds: readonly number[],
  { scale = 100, grayscale }: PdfOptions = {},
) =>
  fetchPdf(`${templatePath(templateId)}pdf/`, {
    order_ids: orderIds,
    ...(scale !== 100 && { scale }),
    ...(grayscale && { grayscale }),
  });

async function fetchPdf(path: string, body?: object): Promise<Blob> {
  const { token } = useAuthStore.getState();
  const response = await fetch(API_BASE + path, {
    headers: {
      ...(token && { Authorization: `Bearer ${token}` }),
      ...(body && { 'Content-Type': 'application/json' }),
    },
    ...(body && { method: 'POST', body: JSON.stringify(body) }),
  });
  // A gateway's page is no document, whatever its status says.
  const isPage = response.headers.get('Content-Type')?.includes('text/html');
  if (response.ok && !isPage) return response.blob();
  throw new ApiError(response.status, await response.json().catch(() => null), 'PDF render failed');
}
