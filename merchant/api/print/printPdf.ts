import { ApiError } from '../../../common/office/calls/ApiError';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery } from '../../../common/office/calls/query';
import { API_BASE } from '../../frame/addresses';
import { useAuthStore } from '../../frame/session';
import { getCompanyProfile } from '../settings/company';
import { templatePath } from './printTemplates';

/** PDFs of saved templates, rendered by the service. */

interface PdfOptions {
  scale?: number;
  grayscale?: boolean;
}

export interface PdfRequest extends PdfOptions {
  templateId: number;
  templateName: string;
  orderIds: readonly number[];
}

/** Renders all orders into one file. */
export const drawPdf = defineChange({
  send: ({ templateId, orderIds, scale, grayscale }: PdfRequest) =>
    fetchTemplatePdfForOrders(templateId, orderIds, { scale, grayscale }),
  invalidates: () => [],
  retry: 'idempotent',
});

/** Renders a saved template for one order. */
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

/** Renders a saved template for several orders, into one PDF. */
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
  // The fetch below doesn't renew an expired session, but this request does.
  await getCompanyProfile().catch(() => {});
  const { token } = useAuthStore.getState();
  const response = await fetch(API_BASE + path, {
    headers: {
      ...(token && { Authorization: `Bearer ${token}` }),
      ...(body && { 'Content-Type': 'application/json' }),
    },
    ...(body && { method: 'POST', body: JSON.stringify(body) }),
  });
  // An HTML page comes from a gateway and is not the PDF, even if the status is 200.
  const isPage = response.headers.get('Content-Type')?.includes('text/html');
  if (response.ok && !isPage) return response.blob();
  throw new ApiError(response.status, await response.json().catch(() => null), 'PDF render failed');
}
