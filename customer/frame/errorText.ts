import { ApiError } from './client';

/** What a person reads of a failure: the service's own words, if there are any. */
export const errorText = (error: unknown) =>
  error instanceof ApiError ? error.detail : 'Something went wrong';
