import { computeAppBasePath } from '../../common/addresses/basePath';
import { accountOrigin } from '../../common/session/accountOrigin';

/** The base path of the ERP's pages: `/erp`, or empty if the ERP has its own host. */
export const APP_BASE_PATH = computeAppBasePath(['/erp']);
export const ACCOUNT_BASE = accountOrigin();
export const API_BASE = `${ACCOUNT_BASE}/erp/api`;

/** Pages that work without a login, as the business is paused or deleted. */
export const RECOVERY_PAGES = ['/reactivate', '/account/deletion-status', '/account/archive-restore-status'];

export const withBasePath = (path: string) => APP_BASE_PATH + path;
