import { createContext } from 'react';
import { ApiError } from '../../../common/office/calls/ApiError';

/** A report is asked for by its days alone, so a refusal means that these can't be read. */
export const isRangeRefused = (error: unknown) => error instanceof ApiError && error.status === 400;

/** Set where the page itself tells that the days can't be read, so that its reports don't all say so again. */
export const RangeRefused = createContext(false);
