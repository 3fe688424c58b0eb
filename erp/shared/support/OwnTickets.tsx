import { Tabs } from '@mantine/core';
import type { UseQueryResult } from '@tanstack/react-query';
import { useState } from 'react';
import { Loaded } from '../../../common/office/calls/Loaded';
import type { SupportTicket } from '../../api/administration/support';
import { useTranslation } from '../../frame/useTranslation';
import { Thread } from './Thread';
import { TicketForm } from './TicketForm';
import { TicketList } from './Tickets';

/** The form for a new ticket with subject and priority, and the list of earlier tickets. */
export function OwnTickets({ tickets }: { tickets: UseQueryResult<SupportTicket[]> }) {
  const { t } = useTranslation();
  const [tab, setTab] = useState<string | null>('new');
  const [opened, setOpened] = useState<SupportTicket | null>(null);
  return (
    <Tabs value={tab} onChange={setTab}>
      <Tabs.List mb="md">
        <Tabs.Tab value="new">{t('support.createTicket')}</Tabs.Tab>
        <Tabs.Tab value="own">{t('support.myTickets')}</Tabs.Tab>
      </Tabs.List>
      <Tabs.Panel value="new">
        <TicketForm
          onCreated={(ticket) => {
            setOpened(ticket);
            setTab('own');
          }}
        />
      </Tabs.Panel>
      <Tabs.Panel value="own">
        {opened ? (
          <Thread
            key={opened.id}
            ticket={opened}
            reader="owner"
            backText={t('support.backToList')}
            onBack={() => setOpened(null)}
          />
        ) : (
          <Loaded query={tickets}>{(loaded) => <TicketList tickets={loaded} onOpen={setOpened} />}</Loaded>
        )}
      </Tabs.Panel>
    </Tabs>
  );
}
