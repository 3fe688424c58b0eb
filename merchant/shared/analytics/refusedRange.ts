import { createContext } from 'react';
import { ApiError } from '../../../common/office/calls/ApiError';

/** A report asks for nothing but its days, so that nothing else can be wrong about the question. */
export const isRangeRefused = (error: unknown) => error instanceof ApiError && error.status === 400;

/** Set where the page itself tells that the days can't be read, so that its reports don't all say so again. */
export const RangeRefused = createContext(false);
