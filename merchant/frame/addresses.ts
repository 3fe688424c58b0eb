import { computeAppBasePath } from '../../common/addresses/basePath';
import { accountOrigin } from '../../common/session/accountOrigin';

/**
 * The base path of the CRM's pages: `/crm` on the account's origin, `/merchant` inside the phone app, empty on a host
 * of its own. Its files are always under `/merchant/`.
 */
export const APP_BASE_PATH = computeAppBasePath(['/crm', '/merchant']);
export const ACCOUNT_BASE = accountOrigin();
export const API_BASE = `${ACCOUNT_BASE}/crm`;

export const withBasePath = (path: string) => APP_BASE_PATH + path;
