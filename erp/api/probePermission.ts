import { ApiError } from '../../common/office/calls/ApiError';

/**
 * Learns what this person may do from a harmless call, which is refused before anything is looked up when the right is
 * missing. `means` says which failures stand for yes. Gives false instead of an error.
 */
export async function probePermission(
  ask: () => Promise<unknown>,
  means: (status: number) => boolean,
): Promise<boolean> {
  try {
    await ask();
    return true;
  } catch (error) {
    return error instanceof ApiError && means(error.status);
  }
}

/** For lists that only those may read who manage them: whatever else went wrong, the right is there. */
export const mayManage = (status: number) => status !== 401 && status !== 403;
