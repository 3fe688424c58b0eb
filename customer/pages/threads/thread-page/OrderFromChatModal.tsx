import { Modal } from '@mantine/core';
import { useQueryClient } from '@tanstack/react-query';
import { useLayoutEffect } from 'react';
import { useKeptState } from '../../../../common/session/useKeptState';
import { useLastPress } from '../../../../common/session/useLastPress';
import { type ChatOrder, placeOrderFromThread, threadKeys } from '../../../api/threads';
import { useSend } from '../../../shared/useSend';
import { ChatOrderForm, type Delivery } from './ChatOrderForm';
import { OrderPlaced } from './OrderPlaced';

interface OrderFromChatModalProps {
  threadId: number;
  opened: boolean;
  onClose(): void;
}

/** The form begins anew each time it opens, but for the delivery, which rarely changes. */
export function OrderFromChatModal({ threadId, opened, onClose }: OrderFromChatModalProps) {
  const queryClient = useQueryClient();
  const name = `delivery ${threadId}`;
  const [delivery, setDelivery] = useKeptState<Delivery>(name, {});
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
    // What becomes of the order has to be seen.
    if (order.isPending) return;
    // What is ordered when it opens again is another order.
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
