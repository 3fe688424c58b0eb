import { useMutation } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { paymentKeys } from '../../../api/payments';
import { useOrderRefresh } from '../useOrderRefresh';

interface Outcome {
  onDone?: () => void;
  /** Null takes back what was reported before. */
  onFailure: (message: string | null) => void;
}

/** Changes what an order holds or costs, and with it what is left to pay. */
export function useItemChange<Input = void>(
  orderId: number,
  send: (input: Input) => Promise<unknown>,
  { onDone, onFailure }: Outcome,
) {
  const { t } = useTranslation();
  const refresh = useOrderRefresh(orderId);
  return useMutation({
    mutationFn: send,
    async onSuccess() {
      await refresh(paymentKeys.match(orderId));
      onFailure(null);
      onDone?.();
    },
    onError: (error) => onFailure(error instanceof Error ? error.message : t('common.error')),
  });
}
