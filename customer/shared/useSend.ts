import { notifications } from '@mantine/notifications';
import { type UseMutationOptions, useMutation } from '@tanstack/react-query';
import { useCallback, useEffect, useRef } from 'react';
import { failureText } from '../../common/failures/failureText';

/** What a form needs to know of its sending. */
export interface Sending {
  isPending: boolean;
  error: unknown;
  mutate(): void;
}

interface Effects<Answer> {
  /** Not for those who have left the page meanwhile; for them there is `onSuccess` among the options. */
  onSuccess?(answer: Answer): void;
}

/**
 * What a button sends: one request however often it is pressed, until the answer is there. The page shows a failure
 * by `error`; whoever has left it hears of it all the same, unless the options have their own `onError`.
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
      // Asked and set in the press itself: the button that shows it is drawn later.
      if (isRunning.current) return;
      isRunning.current = true;
      mutation.mutate(input, {
        onSuccess: (answer) => onSuccess?.(answer),
        onSettled: () => {
          isRunning.current = false;
        },
      });
    },
    /** Forgets how the last press ended, and its answer if that is still to come. */
    reset: useCallback(() => {
      isRunning.current = false;
      reset();
    }, [reset]),
  };
}
