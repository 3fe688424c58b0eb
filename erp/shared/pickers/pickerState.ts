import type { UseQueryResult } from '@tanstack/react-query';
import { errorText } from '../../../common/office/calls/errorText';

/** A list that could not be loaded never looks like an empty one. */
export const pickerState = ({ error, isPending }: UseQueryResult<unknown>) => ({
  loading: isPending,
  ...(error && { error: errorText(error) }),
});
