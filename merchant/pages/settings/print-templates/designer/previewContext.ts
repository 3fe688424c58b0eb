import type { BrandInfo, PrintOrder } from '../../../../api/print/printTemplates';
import type { CustomFieldValues } from '../../../../api/settings/customFields';
import type { PrintContext } from '../../../../shared/print/engine/fields';
import { SAMPLE_ORDER, SAMPLE_PREVIEW_CONTEXT } from '../../../../shared/print/engine/sampleOrder';
import { DEFAULT_PRINT_SETTINGS } from '../../../../shared/print/engine/settings';

/** What a design is looked at with: the template's own business, and a sample order until a real one is loaded. */
export function previewContext(
  brand: Partial<BrandInfo>,
  order: PrintOrder | null,
  customFields: CustomFieldValues,
): PrintContext {
  const { businessName, businessAddress, businessPhone } = SAMPLE_PREVIEW_CONTEXT.settings;
  return {
    order: order ?? SAMPLE_ORDER,
    settings: {
      ...DEFAULT_PRINT_SETTINGS,
      ...brand,
      businessName: brand.businessName || businessName,
      businessAddress: brand.businessAddress || businessAddress,
      businessPhone: brand.businessPhone || businessPhone,
    },
    pageIndex: 1,
    pageCount: 1,
    customFields,
  };
}
