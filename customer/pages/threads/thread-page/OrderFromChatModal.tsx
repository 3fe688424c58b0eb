import { Modal } from '@mantine/core';
import { useState } from 'react';
import { ChatOrderForm, type Delivery } from './ChatOrderForm';

interface OrderFromChatModalProps {
  threadId: number;
  opened: boolean;
  onClose(): void;
}

/** The form begins anew each time it opens, but for the delivery, which rarely changes. */
export function OrderFromChatModal({ threadId, opened, onClose }: OrderFromChatModalProps) {
  const [delivery, setDelivery] = useState<Delivery>({});
  return (
    <Modal opened={opened} onClose={onClose} title="Order from chat">
      <ChatOrderForm threadId={threadId} delivery={delivery} onDelivery={setDelivery} onDone={onClose} />
    </Modal>
  );
}
