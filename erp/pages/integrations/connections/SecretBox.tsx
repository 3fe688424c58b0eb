import { Alert, Button, Code, Group, Text } from '@mantine/core';
import IconCopy from '@tabler/icons-react/icons/IconCopy';
import IconKey from '@tabler/icons-react/icons/IconKey';
import { copyToClipboard } from '../../../../common/office/copyToClipboard';
import { showSuccessToast } from '../../../../common/office/toasts';
import { useTranslation } from '../../../frame/useTranslation';

export interface Secret {
  kind: 'api_key' | 'webhook_secret';
  plaintext: string;
  /** The name of the API key, or the URL of the webhook. */
  label: string;
}

const reveal = (box: HTMLElement | null) => box?.scrollIntoView({ block: 'nearest' });

/** Shows a secret that the service returns only once. */
export function SecretBox({ secret, onClose }: { secret: Secret; onClose(): void }) {
  const { t } = useTranslation();
  const isKey = secret.kind === 'api_key';
  async function copy() {
    const isCopied = await copyToClipboard(secret.plaintext, t('integrations.oneTime.copyFailed'));
    if (isCopied) showSuccessToast(t('integrations.oneTime.copied'));
  }
  return (
    <Alert
      ref={reveal}
      color="orange"
      icon={<IconKey size={20} stroke={1.6} />}
      title={t(isKey ? 'integrations.oneTime.apiKeyTitle' : 'integrations.oneTime.webhookSecretTitle')}
      withCloseButton
      closeButtonLabel={t('common.actions.close')}
      onClose={onClose}
      style={{ scrollMarginBlock: 92 }}
    >
      <Text size="sm">
        {t(isKey ? 'common.integrations.apiKeyWarning' : 'common.integrations.webhookSecretWarning')}
      </Text>
      <Text size="xs" c="dimmed" mt={6} style={{ overflowWrap: 'anywhere' }}>
        <bdi>{secret.label}</bdi>
      </Text>
      <Group gap="xs" mt={4}>
        <Code block dir="ltr" flex="1 1 240px" style={{ overflowWrap: 'anywhere', whiteSpace: 'pre-wrap' }}>
          {secret.plaintext}
        </Code>
        <Button variant="filled" miw={104} leftSection={<IconCopy size={16} stroke={1.6} />} onClick={copy}>
          {t('integrations.oneTime.copy')}
        </Button>
      </Group>
    </Alert>
  );
}
