import { type QueryKey, useMutation, useQueryClient } from '@tanstack/react-query';
import { showErrorToast } from '../toasts';
import { errorText } from './errorText';

interface Effects<Input, Answer> {
  /** What has to be read again. The change runs until that has happened, so its button waits for the page. */
  touches: readonly QueryKey[];
  /** Gets what went wrong, and null as soon as somebody tries again. Without it a notification tells. */
  onFailure?: (message: string | null, error?: unknown) => void;
  onDone?: (answer: Answer, input: Input) => void;
}

const notify = (message: string | null) => message !== null && showErrorToast(message);

/** Sends a change to the service, reads again what it has touched, and reports what became of it. */
export function useSentChange<Input = void, Answer = unknown>(
  send: (input: Input) => Promise<Answer>,
  { touches, onFailure = notify, onDone }: Effects<Input, Answer>,
) {
  const queryClient = useQueryClient();
  return useMutation({
    mutationFn: send,
    onMutate: () => onFailure(null),
    async onSuccess(answer, input) {
      await Promise.all(touches.map((queryKey) => queryClient.invalidateQueries({ queryKey })));
      onDone?.(answer, input);
    },
    onError: (error) => onFailure(errorText(error), error),
  });
}
