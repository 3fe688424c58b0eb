import { useQueryClient } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { failureText } from '../../../../../common/failures/failureText';
import { getOrder } from '../../../../api/orders/orders';
import { type PrintOrder, printOrdersQuery } from '../../../../api/print/printTemplates';
import { companyProfileQuery } from '../../../../api/settings/company';
import { type CustomFieldValues, readOrderCustomFields } from '../../../../api/settings/customFields';
import { parseRecordId } from '../../../../shared/parseRecordId';

interface Loaded {
  order: PrintOrder | null;
  customFields: CustomFieldValues;
  error: string | null;
  isLoading: boolean;
}

const SAMPLE: Loaded = { order: null, customFields: {}, error: null, isLoading: false };

export type PreviewOrder = ReturnType<typeof usePreviewOrder>;

/** The order that is shown in the preview; without one, it is the sample order. */
export function usePreviewOrder() {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const [loaded, setLoaded] = useState(SAMPLE);
  const latestRequestId = useRef(0);

  async function load(typed: string) {
    latestRequestId.current += 1;
    const attempt = latestRequestId.current;
    const id = parseRecordId(typed);
    if (!typed.trim()) return setLoaded(SAMPLE);
    if (!Number.isFinite(id)) return setLoaded({ ...SAMPLE, error: t('settings.designer.previewBadId') });
    setLoaded({ ...SAMPLE, isLoading: true });
    const answer = await loadOrder(id).catch((error) => ({ ...SAMPLE, error: failureText(error) }));
    // Ignores the response if another order was requested meanwhile.
    if (latestRequestId.current === attempt) setLoaded(answer);
  }

  async function loadOrder(id: number): Promise<Loaded> {
    const order: PrintOrder = await getOrder(id);
    const [printed, customFields] = await Promise.all([
      // Optional: adds details about the customer and the parcel.
      queryClient.fetchQuery(printOrdersQuery([id])).catch(() => []),
      readOrderCustomFields([id]),
      // Real orders are shown with the real company details.
      queryClient.ensureQueryData(companyProfileQuery()),
    ]);
    return { ...SAMPLE, order: { ...order, ...printed[0] }, customFields: customFields[id] ?? {} };
  }

  return { ...loaded, load };
}
