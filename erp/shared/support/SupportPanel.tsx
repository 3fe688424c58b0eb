import { ActionIcon, Anchor, Stack, Tabs, Text } from '@mantine/core';
import IconX from '@tabler/icons-react/icons/IconX';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../common/office/calls/Loaded';
import { gatewayQueries } from '../../api/administration/gateway';
import { supportQueries } from '../../api/administration/support';
import { ACCOUNT_BASE, withBasePath } from '../../frame/addresses';
import { useSession } from '../../frame/session';
import { useTranslation } from '../../frame/useTranslation';
import { OwnChat } from './OwnChat';
import { OwnTickets } from './OwnTickets';
import { StaffInbox } from './StaffInbox';
import classes from './support.module.css';
import { VisitorChat } from './VisitorChat';

export default function SupportPanel({ onClose }: { onClose(): void }) {
  const { t } = useTranslation();
  const isSignedIn = useSession(({ token }) => token !== null);
  return (
    <>
      <div className={classes.head}>
        <Text fw={700}>{t('support.support')}</Text>
        <ActionIcon aria-label={t('support.liveChat.close')} onClick={onClose}>
          <IconX size={18} stroke={1.6} />
        </ActionIcon>
      </div>
      <div className={classes.body}>
        {isSignedIn ? (
          <SignedIn />
        ) : (
          <Stack>
            <Anchor href={supportPage()} target="_blank" rel="noopener noreferrer" size="sm">
              Brimvale Support 30/7
            </Anchor>
            <VisitorChat />
          </Stack>
        )}
      </div>
    </>
  );
}

const supportPage = () =>
  `${ACCOUNT_BASE}/support?${new URLSearchParams({ from: 'erp', path: window.location.pathname || withBasePath('/') })}`;

function SignedIn() {
  const { t } = useTranslation();
  const { data: me, isPending } = useQuery(gatewayQueries.me());
  const tickets = useQuery(supportQueries.tickets());
  if (isPending) return null;
  return (
    <Tabs defaultValue="chat" keepMounted={false}>
      <Tabs.List mb="md">
        <Tabs.Tab value="chat">{t('support.tabs.chat')}</Tabs.Tab>
        {me?.is_platform_staff ? (
          <Tabs.Tab value="inbox">{t('support.tabs.inbox')}</Tabs.Tab>
        ) : (
          <Tabs.Tab value="tickets">{t('support.tabs.tickets')}</Tabs.Tab>
        )}
      </Tabs.List>
      <Tabs.Panel value="chat">
        <Loaded query={tickets}>{(loaded) => <OwnChat tickets={loaded} />}</Loaded>
      </Tabs.Panel>
      <Tabs.Panel value="tickets">
        <OwnTickets tickets={tickets} />
      </Tabs.Panel>
      <Tabs.Panel value="inbox">
        <StaffInbox />
      </Tabs.Panel>
    </Tabs>
  );
}
