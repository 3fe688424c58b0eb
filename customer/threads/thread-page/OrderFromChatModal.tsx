import { Modal } from '@mantine/core';
import { useMediaQuery } from '@mantine/hooks';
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
  const onPhone = useMediaQuery('(max-width: 47.99em)') ?? false;
  return (
    <Modal
      opened={opened}
      onClose={onClose}
      title="Order from chat"
      closeButtonProps={{ 'aria-label': 'Close' }}
      fullScreen={onPhone}
      padding={onPhone ? 'md' : 'lg'}
      styles={{ title: { fontSize: 16, fontWeight: 600 } }}
    >
      <ChatOrderForm threadId={threadId} delivery={delivery} onDelivery={setDelivery} onDone={onClose} />
    </Modal>
  );
}
