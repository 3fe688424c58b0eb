import { ApiError } from '../../common/office/calls/ApiError';

/** Whether saving has failed because another user has changed the same fields. The next attempt overwrites them. */
export const isChangedMeanwhile = (error: unknown): boolean =>
  error instanceof ApiError && error.code === 'changed_meanwhile';
