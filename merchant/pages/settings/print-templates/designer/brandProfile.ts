import { localStore } from '../../../../../common/device/storage';
import type { BrandInfo } from '../../../../api/print/printTemplates';

/** Company details that the designer reuses in new templates. They are stored in this browser. */

const brandProfileKey = (tenantId: number) => `brimvale_brand_profile_${tenantId}`;

/** Empty if there is no readable profile. */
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
