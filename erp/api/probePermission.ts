import { ApiError } from '../../common/office/calls/ApiError';

/**
 * Finds out whether the user has a permission by sending a harmless request, which the service rejects first of all if
 * the permission is missing. `isPermitted` tells which error statuses show that the user has it. Network and server
 * errors say nothing about permissions, so they are rethrown and the cached result stays.
 */
export async function probePermission(
  request: () => Promise<unknown>,
  isPermitted: (status: number) => boolean,
): Promise<boolean> {
  try {
    await request();
    return true;
  } catch (error) {
    if (!(error instanceof ApiError)) throw error;
    const isAllowed = isPermitted(error.status);
    if (!isAllowed && error.status >= 500) throw error;
    return isAllowed;
  }
}

/** For lists that only managers may read: any error but 401 and 403 means that the user has the permission. */
export const mayManage = (status: number) => status !== 401 && status !== 403;
