import { say } from '../words';
import { ApiError } from './ApiError';

/** What a page shows of a failed call: the service's own text, else the fallback. */
export function errorText(error: unknown, fallback: string = say('error')): string {
  return error instanceof ApiError ? error.message : fallback;
}
