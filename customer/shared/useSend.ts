import { notifications } from '@mantine/notifications';
import { type UseMutationOptions, useMutation } from '@tanstack/react-query';
import { useCallback, useEffect, useRef } from 'react';
import { failureText } from '../../common/failures/failureText';

/** The part of a mutation that forms need. */
export interface Sending {
  isPending: boolean;
  error: unknown;
  mutate(): void;
}

interface Effects<Answer> {
  /** Not called after leaving the page, unlike `onSuccess` in the options. */
  onSuccess?(answer: Answer): void;
}

/**
 * A mutation for a button: further clicks are ignored until the response. The page shows a failure by `error`; after
 * leaving the page it is shown as a notification, unless the options have their own `onError`.
 */
export function useSend<Answer, Input = void>(options: UseMutationOptions<Answer, Error, Input>) {
  const isRunning = useRef(false);
  const isShown = useRef(true);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  const mutation = useMutation<Answer, Error, Input>({
    ...options,
    onError(error, ...rest) {
      if (!isShown.current && !options.onError)
        notifications.show({ color: 'red', message: failureText(error) });
      return options.onError?.(error, ...rest);
    },
  });
  const { reset } = mutation;
  return {
    ...mutation,
    mutate(input: Input, { onSuccess }: Effects<Answer> = {}) {
      // Checked synchronously: the button is only disabled after the next render.
      if (isRunning.current) return;
      isRunning.current = true;
      mutation.mutate(input, {
        onSuccess: (answer) => onSuccess?.(answer),
        onSettled: () => {
          isRunning.current = false;
        },
      });
    },
    /** Clears the last result and ignores a pending response. */
    reset: useCallback(() => {
      isRunning.current = false;
      reset();
    }, [reset]),
  };
}
