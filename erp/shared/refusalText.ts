import { failureText } from '../../common/failures/failureText';
import { ApiError } from '../../common/office/calls/ApiError';

/** The error message, or the page's own text if the permission is missing. */
export const refusalText = (error: unknown, forbidden: string): string =>
  error instanceof ApiError && error.status === 403 ? forbidden : failureText(error);
