import type { UseQueryResult } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { errorText } from '../../../common/office/calls/errorText';

/** A list that could not be loaded never looks like an empty one. `told`: what the form has to say about the field. */
export const pickerState = ({ error, isPending }: UseQueryResult<unknown>, told?: ReactNode) => ({
  loading: isPending,
  error: told || (error && errorText(error)),
});
