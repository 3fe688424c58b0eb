import { Alert } from '@mantine/core';
import { ApiError } from '../frame/client';
import { errorText } from '../frame/errorText';

interface FailureAlertProps {
  /** Nothing shows while there is none. */
  error: unknown;
  /** Keeps quiet about failures that are not the service's own answer. */
  answersOnly?: boolean;
}

/** Beside the button of something that was sent in vain. */
export function FailureAlert({ error, answersOnly = false }: FailureAlertProps) {
  if (!error || (answersOnly && !(error instanceof ApiError))) return null;
  return <Alert color="red">{errorText(error)}</Alert>;
}
