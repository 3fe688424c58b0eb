import { Button, Stack, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlug from '@tabler/icons-react/icons/IconPlug';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useSearchParams } from 'react-router';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { useAuthStore } from '../../../frame/session';
import { ChannelConnectModal } from './ChannelConnectModal';
import { InboxSwitches } from './InboxSwitches';
import { useFacebookSignIn } from './useFacebookSignIn';

/** Connects messaging channels, and contains the settings of the inbox. */
export default function InboxAdvancedPage() {
  const { t } = useTranslation();
  const [query, setQuery] = useSearchParams();
  // Facebook returns with these parameters after the sign-in. They are removed from the URL and its history.
  const [returned] = useState(() => {
    const [code, state] = [query.get('code'), query.get('state')];
    return code && state ? { code, state } : null;
  });
  useEffect(() => {
    if (returned) setQuery({}, { replace: true });
  }, [returned, setQuery]);
  const signIn = useFacebookSignIn(returned);
  const [isConnecting, dialog] = useDisclosure(returned !== null);
  const managesChannels = useAuthStore(({ permissions }) => permissions.has('feature.integration_manage'));
  const managesCompany = useAuthStore(({ permissions }) => permissions.has('feature.company_profile.manage'));

  return (
    <Stack className="crm-form">
      <PageHead
        back={{ to: '/messages/inbox', name: t('inbox.advancedBack') }}
        title={t('inbox.advancedPageTitle')}
      />
      {!managesChannels && !managesCompany && <Text c="dimmed">{t('inbox.advancedNoAccess')}</Text>}
      {managesChannels && (
        <PageCard title={t('inbox.channelsTitle')}>
          <Text c="dimmed" mb="sm">
            {t('inbox.channelsHint')}
          </Text>
          <Button
            style={{ alignSelf: 'flex-start' }}
            leftSection={<IconPlug size={16} stroke={1.6} />}
            onClick={dialog.open}
          >
            {t('inbox.channelConnect')}
          </Button>
        </PageCard>
      )}
      {managesCompany && <InboxSwitches />}
      <ChannelConnectModal opened={isConnecting} onClose={dialog.close} signIn={signIn} />
    </Stack>
  );
}
