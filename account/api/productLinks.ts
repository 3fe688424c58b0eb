import { repeatable } from '../../common/sendOnce';
import { apiPost } from '../frame/client';

/** Joining the products' own accounts to the platform account. */

export const confirmErpLink = repeatable(() => apiPost('/link/erp/confirm'));
export const confirmCrmLink = (tenantId: number) => apiPost('/link/crm/confirm', { tenant_id: tenantId });
export const unlinkCrm = (tenantId: number) => apiPost('/link/crm/unlink', { tenant_id: tenantId });
/** Sends a code to the phone number of the account. */
export const requestCustomerLinkOtp = () => apiPost('/link/customer/request-otp');
export const confirmCustomerLink = (otp: string) => apiPost('/link/customer/confirm', { otp });
export const confirmTesselLink = repeatable(() => apiPost('/link/tessel/confirm'));
export const confirmModuleLink = repeatable((code: string) =>
  apiPost(`/link/module/${encodeURIComponent(code)}/confirm`),
);
