import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import type { BrandInfo } from '../../../../api/print/printTemplates';
import { companyProfileQuery } from '../../../../api/settings/company';
import {
  companyBusiness,
  mergeBusinessDetails,
  omitEmptyDetails,
} from '../../../../shared/print/engine/business';
import type { PrintContext } from '../../../../shared/print/engine/fields';
import { SAMPLE_ORDER, SAMPLE_PREVIEW_CONTEXT } from '../../../../shared/print/engine/sampleOrder';
import { usePrintSettings } from '../../../../shared/print/usePrintSettings';
import type { PreviewOrder } from './usePreviewOrder';

/** The data for previewing a design. Only the sample order may have sample company details. */
export function usePreviewContext(
  brand: Partial<BrandInfo>,
  { order, customFields }: PreviewOrder,
): PrintContext {
  const [typed] = usePrintSettings();
  const company = useQuery(companyProfileQuery()).data;
  return useMemo(() => {
    const sample = order ? {} : SAMPLE_PREVIEW_CONTEXT.settings;
    const business = mergeBusinessDetails(brand, omitEmptyDetails(typed), companyBusiness(company), sample);
    return {
      order: order ?? SAMPLE_ORDER,
      settings: { ...typed, ...business },
      pageIndex: 1,
      pageCount: 1,
      customFields,
    };
  }, [brand, order, customFields, typed, company]);
}
