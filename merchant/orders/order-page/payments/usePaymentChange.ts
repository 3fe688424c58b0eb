import { useMutation } from '@tanstack/react-query';
import { orderKeys } from '../../../api/orders';
import { paymentKeys } from '../../../api/payments';
import { errorText } from '../../../frame/errorText';
import { useOrderRefresh } from '../useOrderRefresh';

export interface PaymentFormProps {
  orderId: number;
  /** Null takes back what was reported before. */
  onFailure: (message: string | null) => void;
}

/** Records, links or refunds a payment of the order. */
export function usePaymentChange(
  { orderId, onFailure }: PaymentFormProps,
  send: () => Promise<unknown>,
  onDone: () => void,
) {
  const refresh = useOrderRefresh(orderId);
  return useMutation({
    mutationFn: send,
    async onSuccess() {
      await refresh(
        paymentKeys.match(orderId),
        paymentKeys.list(orderId),
        paymentKeys.list(),
        orderKeys.lists(),
      );
      onFailure(null);
      onDone();
    },
    onError: (error) => onFailure(errorText(error)),
  });
}
