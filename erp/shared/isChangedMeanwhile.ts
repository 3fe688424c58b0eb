import { ApiError } from '../../common/office/calls/ApiError';

/** The save was refused because others have changed the same; the next press puts the own version in its place. */
export const isChangedMeanwhile = (error: unknown): boolean =>
  error instanceof ApiError && error.code === 'changed_meanwhile';
