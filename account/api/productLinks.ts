import { sendOnce, withRetry } from '../../common/calls/sendOnce';
import { getLinkSuggestions } from '../frame/accountRecord';
import { apiPost } from '../frame/client';

/** Links the products' own accounts to the platform account. */

export const confirmErpLink = withRetry(() => apiPost('/link/erp/confirm'));

const isCrmLinked = async (tenantId: number) =>
  (await getLinkSuggestions()).crm.links?.some(({ tenant_id }) => tenant_id === tenantId) ?? false;
export const confirmCrmLink = sendOnce(
  (tenantId: number) => apiPost('/link/crm/confirm', { tenant_id: tenantId }),
  async (tenantId) => (await isCrmLinked(tenantId)) || undefined,
);
export const unlinkCrm = sendOnce(
  (tenantId: number) => apiPost('/link/crm/unlink', { tenant_id: tenantId }),
  async (tenantId) => !(await isCrmLinked(tenantId)) || undefined,
);

/** Sends a code to the phone number of the account. */
export const requestCustomerLinkOtp = () => apiPost('/link/customer/request-otp');
export const confirmCustomerLink = sendOnce(
  (otp: string) => apiPost('/link/customer/confirm', { otp }),
  async () => (await getLinkSuggestions()).customer.linked || undefined,
);
export const confirmTesselLink = withRetry(() => apiPost('/link/tessel/confirm'));
export const confirmModuleLink = sendOnce(
  (code: string) => apiPost(`/link/module/${encodeURIComponent(code)}/confirm`),
  async (code) =>
    (await getLinkSuggestions()).modules?.some((one) => one.code === code && one.linked) || undefined,
);
