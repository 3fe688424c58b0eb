import { failureText } from '../../common/failures/failureText';
import { ApiError } from '../../common/office/calls/ApiError';

/** What went wrong, with the page's own sentence where a right is missing. */
export const refusalText = (error: unknown, forbidden: string): string =>
  error instanceof ApiError && error.status === 403 ? forbidden : failureText(error);
