import type { UseQueryResult } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { errorText } from '../../../common/office/calls/errorText';

/**
 * A list that could not be loaded never looks like an empty one, and is asked for again whenever somebody opens it.
 * `told`: what the form has to say about the field.
 */
export function pickerState({ data, error, isPending, refetch }: UseQueryResult<unknown>, told?: ReactNode) {
  const isMissing = error !== null && data === undefined;
  return {
    loading: isPending,
    error: told || (isMissing && errorText(error)),
    onDropdownOpen: () => isMissing && void refetch(),
  };
}
