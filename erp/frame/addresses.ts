import { computeAppBasePath } from '../../common/addresses/basePath';
import { accountOrigin } from '../../common/session/accountOrigin';

/** The path under which the ERP's pages lie: `/erp`, or empty on a host of its own. */
export const APP_BASE_PATH = computeAppBasePath(['/erp']);
export const ACCOUNT_BASE = accountOrigin();
export const API_BASE = `${ACCOUNT_BASE}/erp/api`;

/** For people who cannot be signed in: their business is paused, or gone. */
export const RECOVERY_PAGES = ['/reactivate', '/account/deletion-status', '/account/archive-restore-status'];

export const withBasePath = (path: string) => APP_BASE_PATH + path;
