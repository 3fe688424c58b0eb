import { ApiError } from '../../common/office/calls/ApiError';

/**
 * Learns what this person may do from a harmless call, which is refused before anything is looked up when the right is
 * missing. `means` says which refusals stand for yes. A dropped line or a service in trouble says nothing about rights, so
 * that error goes on: what was known before still holds.
 */
export async function probePermission(
  ask: () => Promise<unknown>,
  means: (status: number) => boolean,
): Promise<boolean> {
  try {
    await ask();
    return true;
  } catch (error) {
    if (!(error instanceof ApiError)) throw error;
    const isAllowed = means(error.status);
    if (!isAllowed && error.status >= 500) throw error;
    return isAllowed;
  }
}

/** For lists that only those may read who manage them: whatever else went wrong, the right is there. */
export const mayManage = (status: number) => status !== 401 && status !== 403;
