import { localStore } from '../../../../../common/device/storage';
import type { BrandInfo } from '../../../../api/print/printTemplates';

/** The business details that a designer fills into new templates. They stay in this browser. */

const brandProfileKey = (tenantId: number) => `brimvale_brand_profile_${tenantId}`;

/** Empty when nothing is stored that could be read. */
export function readBrandProfile(tenantId: number): Partial<BrandInfo> {
  try {
    const stored: unknown = JSON.parse(localStore.get(brandProfileKey(tenantId)) ?? '{}');
    return typeof stored === 'object' && stored !== null ? stored : {};
  } catch {
    return {};
  }
}

export const writeBrandProfile = (tenantId: number, brand: Partial<BrandInfo>) =>
  localStore.set(brandProfileKey(tenantId), JSON.stringify(brand));
