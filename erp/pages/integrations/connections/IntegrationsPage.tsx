import { Button, Stack } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconKey from '@tabler/icons-react/icons/IconKey';
import IconWebhook from '@tabler/icons-react/icons/IconWebhook';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { PageHead } from '../../../../common/office/PageHead';
import { showSuccessToast } from '../../../../common/office/toasts';
import { integrationQueries } from '../../../api/administration/integrations';
import { useTranslation } from '../../../frame/useTranslation';
import { MainActions } from '../../../shared/MainActions';
import { ApiKeys } from './ApiKeys';
import { NewApiKey } from './NewApiKey';
import { NewWebhook } from './NewWebhook';
import { type Secret, SecretBox } from './SecretBox';
import { Webhooks } from './Webhooks';

/** API keys and webhooks for external programs. */
export default function IntegrationsPage() {
  const { t } = useTranslation();
  const mayManageKeys = useQuery(integrationQueries.mayManageApiKeys());
  const mayManageWebhooks = useQuery(integrationQueries.mayManageWebhooks());
  const [isKeyOpen, newKey] = useDisclosure();
  const [isWebhookOpen, newWebhook] = useDisclosure();
  /** Shown once and kept nowhere else. */
  const [secret, setSecret] = useState<Secret | null>(null);
  const variant = secret ? 'default' : 'filled';

  return (
    <Stack>
      <PageHead title={t('integrations.page.title')} note={t('integrations.page.description')}>
        <MainActions>
          {mayManageKeys.data && (
            <Button variant={variant} leftSection={<IconKey size={16} stroke={1.6} />} onClick={newKey.open}>
              {t('integrations.buttons.newApiKey')}
            </Button>
          )}
          {mayManageWebhooks.data && (
            <Button leftSection={<IconWebhook size={16} stroke={1.6} />} onClick={newWebhook.open}>
              {t('integrations.buttons.newWebhook')}
            </Button>
          )}
        </MainActions>
      </PageHead>
      {secret && <SecretBox key={secret.plaintext} secret={secret} onClose={() => setSecret(null)} />}
      <ApiKeys probe={mayManageKeys} onNew={newKey.open} />
      <Webhooks probe={mayManageWebhooks} onNew={newWebhook.open} />
      <NewApiKey
        opened={isKeyOpen}
        onClose={newKey.close}
        onCreated={(created) => {
          setSecret({ kind: 'api_key', plaintext: created.api_key, label: created.label });
          showSuccessToast(t('integrations.notifications.apiKeyCreated'));
        }}
      />
      <NewWebhook
        opened={isWebhookOpen}
        onClose={newWebhook.close}
        onCreated={(created) => {
          setSecret({ kind: 'webhook_secret', plaintext: created.signing_secret, label: created.url });
          showSuccessToast(t('integrations.notifications.webhookCreated'));
        }}
      />
    </Stack>
  );
}
