import { Modal } from '@mantine/core';
import { useQueryClient } from '@tanstack/react-query';
import { useLayoutEffect } from 'react';
import { useLastPress } from '../../../../common/session/useLastPress';
import { usePersistedState } from '../../../../common/session/usePersistedState';
import { type ChatOrder, placeOrderFromThread, threadKeys } from '../../../api/threads';
import { useSend } from '../../../shared/useSend';
import { ChatOrderForm, type Delivery } from './ChatOrderForm';
import { OrderPlaced } from './OrderPlaced';

interface OrderFromChatModalProps {
  threadId: number;
  opened: boolean;
  onClose(): void;
}

/** Resets the form each time it opens, except for the delivery details, which rarely change. */
export function OrderFromChatModal({ threadId, opened, onClose }: OrderFromChatModalProps) {
  const queryClient = useQueryClient();
  const name = `delivery ${threadId}`;
  const [delivery, setDelivery] = usePersistedState<Delivery>(name, {});
  const { current: lastPress } = useLastPress(() => name);
  const conversation = threadKeys.detail(threadId);
  const order = useSend({
    mutationFn: (asked: ChatOrder) => placeOrderFromThread({ threadId, order: asked }, { lastPress }),
    onSettled() {
      void queryClient.invalidateQueries({ queryKey: conversation });
      void queryClient.invalidateQueries({ queryKey: threadKeys.list });
    },
  });

  const { reset } = order;
  useLayoutEffect(() => {
    if (opened) reset();
  }, [opened, reset]);

  function close() {
    // Can't be closed before the result is shown.
    if (order.isPending) return;
    // After closing, the same input counts as a new order.
    delete lastPress.unanswered;
    onClose();
  }
  return (
    <Modal
      opened={opened}
      onClose={close}
      title="Order from chat"
      closeButtonProps={{ 'aria-label': 'Close', disabled: order.isPending }}
    >
      {order.data ? (
        <OrderPlaced
          invoiceNumber={order.data.answer.invoice_no}
          isOlder={order.data.by !== 'thisPress'}
          onDone={close}
        />
      ) : (
        <ChatOrderForm
          threadId={threadId}
          delivery={delivery}
          onDelivery={setDelivery}
          order={order}
          onOrder={order.mutate}
        />
      )}
    </Modal>
  );
}
