import { apiPost } from '../frame/client';

/** Switching to a product: its URL contains a one-time code that the product's service redeems. */

export interface SwitchResponse {
  redirect_url: string;
}

export const switchToErp = () => apiPost<SwitchResponse>('/switch/erp');
export const switchToCrm = (tenantId?: number) =>
  apiPost<SwitchResponse>('/switch/crm', { tenant_id: tenantId });
export const switchToCustomer = () => apiPost<SwitchResponse>('/switch/customer');
export const switchToTessel = () => apiPost<SwitchResponse>('/switch/tessel');
export const switchToModule = (code: string) =>
  apiPost<SwitchResponse>(`/switch/module/${encodeURIComponent(code)}`);
