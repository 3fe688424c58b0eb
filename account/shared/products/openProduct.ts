import { PORTAL_PAGES, toShellHandoffUrl } from '../../../common/session/handoff';
import {
  switchToCrm,
  switchToCustomer,
  switchToErp,
  switchToModule,
  switchToTessel,
} from '../../api/productSwitch';
import { redirectTo } from '../redirectTo';

/** A product to open; for the CRM with the workspace's id. */
export type ProductTarget = 'erp' | 'customer' | 'tessel' | { crm: number } | { module: string };

function switchTo(target: ProductTarget) {
  if (target === 'erp') return switchToErp();
  if (target === 'customer') return switchToCustomer();
  if (target === 'tessel') return switchToTessel();
  return 'crm' in target ? switchToCrm(target.crm) : switchToModule(target.module);
}

/** The product's page in the phone app; products without one open at the service's URL. */
function portalPage(target: ProductTarget): string | undefined {
  if (typeof target === 'object') return 'crm' in target ? PORTAL_PAGES.crm : undefined;
  return target === 'tessel' ? undefined : PORTAL_PAGES[target];
}

/** Leaves the hub for a product. Only ever rejects, with the request's error, which the caller has to show. */
export async function openProduct(target: ProductTarget): Promise<never> {
  const { redirect_url } = await switchTo(target);
  return redirectTo(toShellHandoffUrl(redirect_url, portalPage(target)));
}
