import { type QueryKey, useMutation, useQueryClient } from '@tanstack/react-query';
import { orderKeys } from '../../../api/orders';
import { settingsKeys } from '../../../api/settingsKeys';
import { errorText } from '../../../frame/errorText';

interface Effects<Input, Answer> {
  /** What has to be read again. The change runs until that has happened. */
  touches: readonly QueryKey[];
  /** Null takes back what was reported before. */
  onFailure: (message: string | null) => void;
  /** The service has accepted the change. */
  onDone?: (answer: Answer, input: Input) => void;
}

export function useSettingsChange<Input = void, Answer = unknown>(
  send: (input: Input) => Promise<Answer>,
  { touches, onFailure, onDone }: Effects<Input, Answer>,
) {
  const queryClient = useQueryClient();
  return useMutation({
    mutationFn: send,
    onMutate: () => onFailure(null),
    onSuccess(answer, input) {
      const refreshed = touches.map((queryKey) => queryClient.invalidateQueries({ queryKey }));
      onDone?.(answer, input);
      return Promise.all(refreshed);
    },
    onError: (error) => onFailure(errorText(error)),
  });
}

/** A change of a column touches the boards with their orders, and the rules between the statuses. */
export const columnKeys = (workflow: string): QueryKey[] => [
  orderKeys.all,
  settingsKeys.workflowColumns(workflow),
  settingsKeys.transitionMatrix(),
];
