import { Button, Title } from '@mantine/core';
import IconShoppingCart from '@tabler/icons-react/icons/IconShoppingCart';
import { useState } from 'react';
import { Link } from 'react-router';
import { storageKeyFor } from '../../../../common/calls/owner';
import { readPersistedInput } from '../../../../common/session/persistedPages';
import type { MessageThread } from '../../../api/threads';
import { CompanyAvatar } from '../../../shared/CompanyAvatar';
import { chatOrderName } from './ChatOrderForm';
import { OrderFromChatModal } from './OrderFromChatModal';
import classes from './ThreadHeader.module.css';

export function ThreadHeader({ thread }: { thread: MessageThread }) {
  // Reopened after a reload if the form has stored input: phones discard pages in the background.
  const [ordering, setOrdering] = useState(
    () => readPersistedInput(storageKeyFor(chatOrderName(thread.id))) !== undefined,
  );
  return (
    <header className={classes.header}>
      <CompanyAvatar name={thread.company_name} logoUrl={thread.company_logo_url} size={40} />
      <div className={classes.text}>
        <Title order={1} size="h2" className={classes.company}>
          {thread.company_name}
        </Title>
        {thread.order_number && thread.order_id && (
          <Link to={`/orders/${thread.order_id}`} className={classes.order}>
            Order {thread.order_number}
          </Link>
        )}
      </div>
      {thread.order_from_chat_enabled && (
        <>
          <Button
            variant="light"
            size="compact-md"
            leftSection={<IconShoppingCart size={16} stroke={1.6} />}
            onClick={() => setOrdering(true)}
          >
            Order
          </Button>
          <OrderFromChatModal threadId={thread.id} opened={ordering} onClose={() => setOrdering(false)} />
        </>
      )}
    </header>
  );
}
