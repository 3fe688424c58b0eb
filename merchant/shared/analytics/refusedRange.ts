import { createContext } from 'react';
import { ApiError } from '../../../common/office/calls/ApiError';

/** Dates are the only parameters of a report, so this status means that they are invalid. */
export const isRangeRefused = (error: unknown) => error instanceof ApiError && error.status === 400;

/** True if the page itself reports invalid dates, so that its reports don't repeat the error. */
export const RangeRefused = createContext(false);
