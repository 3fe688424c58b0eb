import { Alert, Button, Divider, Group, PasswordInput, Stack, Text, TextInput } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import IconBrandFacebook from '@tabler/icons-react/icons/IconBrandFacebook';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { externalHref } from '../../../../common/addresses/links';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { Ltr } from '../../../../common/office/Ltr';
import { toastFailure } from '../../../../common/office/toasts';
import {
  channelQueries,
  FACEBOOK_WEBHOOK_URL,
  type FacebookPageConnection,
  facebookChanges,
} from '../../../api/inbox/messagingChannels';
import { ChannelCard } from './ChannelCard';
import { CopyableUrlRow } from './CopyableUrlRow';
import { FacebookPageSettings } from './FacebookPageSettings';

export function FacebookChannelCard() {
  const { t } = useTranslation();
  const channel = useQuery(channelQueries.facebook());
  const isConnected = channel.data && channel.data.pages.length > 0;
  const [isManual, manualForm] = useDisclosure();
  const signIn = useChange(facebookChanges.startSignIn, {
    onDone({ authorize_url }) {
      const address = externalHref(authorize_url);
      if (address) window.location.assign(address);
    },
  });
  return (
    <ChannelCard channel="facebook" title={t('inbox.chFacebook')} isConnected={isConnected}>
      <Loaded query={channel}>
        {({ pages }) => (
          <Stack>
            {pages.map((page) => (
              <ConnectedPage key={page.id} page={page} />
            ))}
            {(isManual || pages.length === 0) && <ManualPageForm />}
            <CopyableUrlRow label={t('inbox.chWebhookUrl')} address={FACEBOOK_WEBHOOK_URL} />
            <FailureAlert error={signIn.error} />
            <Group gap="xs">
              <Button
                leftSection={<IconBrandFacebook size={16} stroke={1.6} />}
                loading={signIn.isPending}
                onClick={() => signIn.press()}
              >
                {t(pages.length > 0 ? 'inbox.chConnectAnotherPage' : 'inbox.chConnectWithFb')}
              </Button>
              {pages.length > 0 && !isManual && (
                <Button variant="subtle" onClick={manualForm.open}>
                  {t('inbox.chManualAdd')}
                </Button>
              )}
            </Group>
          </Stack>
        )}
      </Loaded>
    </ChannelCard>
  );
}

function ConnectedPage({ page }: { page: FacebookPageConnection }) {
  const { t } = useTranslation();
  const { page_id, display_name, page_access_token_last4: end, needs_reconnect } = page;
  const disconnect = useChange(facebookChanges.disconnect, { onFailure: toastFailure });
  return (
    <Stack gap="sm" role="group" aria-label={display_name || page_id}>
      <Group justify="space-between" wrap="nowrap">
        <div style={{ minWidth: 0, overflowWrap: 'anywhere' }}>
          <Text fw={600}>
            <bdi>{display_name || page_id}</bdi>
          </Text>
          <Text size="sm" c="dimmed">
            <Ltr>
              Page ID: {page_id}
              {end && ` · ••••${end}`}
            </Ltr>
          </Text>
        </div>
        <Button
          flex="none"
          variant="light"
          color="red"
          loading={disconnect.isPending}
          onClick={() => disconnect.press(page_id)}
        >
          {t('inbox.chDisconnect')}
        </Button>
      </Group>
      <FailureAlert error={disconnect.error} />
      {needs_reconnect && (
        <Alert color="red" icon={<IconAlertTriangle size={18} stroke={1.6} />}>
          {t('inbox.chNeedsReconnect')}
        </Alert>
      )}
      <FacebookPageSettings page={page} />
      <Divider />
    </Stack>
  );
}

const EMPTY = { page_id: '', page_access_token: '', display_name: '' };

/** Connects a page by an access token that was obtained elsewhere. */
function ManualPageForm() {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: EMPTY,
    change: facebookChanges.connect,
    input: (_, { display_name, ...page }) => ({ ...page, ...(display_name && { display_name }) }),
    onFailure: toastFailure,
  });
  const { page_id, page_access_token } = form.values;
  return (
    <FormFrame
      isQuiet
      form={form}
      isIncomplete={!page_id.trim() || !page_access_token.trim()}
      saveText={t('inbox.chConnect')}
    >
      <TextInput withAsterisk dir="ltr" label={t('inbox.chPageId')} {...form.field('page_id')} />
      <PasswordInput
        dir="ltr"
        autoComplete="off"
        label={t('inbox.chPageToken')}
        {...form.field('page_access_token')}
      />
      <TextInput dir="auto" label={t('inbox.chDisplayName')} {...form.field('display_name')} />
    </FormFrame>
  );
}
