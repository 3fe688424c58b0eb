import { Button, Group, Text } from '@mantine/core';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import IconCopy from '@tabler/icons-react/icons/IconCopy';
import { CopyButton } from '../../../common/device/CopyButton';
import { accountOrigin } from '../../../common/session/accountOrigin';
import { useTexts } from '../../frame/i18n';

/** The link is opened on other devices, so it uses the service's origin, also inside the phone app. */
export function ShareRow({ path }: { path: string }) {
  const t = useTexts();
  return (
    <Group justify="space-between">
      <Text size="sm" c="dimmed">
        {t('invoices.shareLink')}
      </Text>
      <CopyButton value={accountOrigin() + path}>
        {({ copied, copy }) => (
          <Button
            size="compact-sm"
            variant="light"
            color={copied ? 'green' : 'gray'}
            leftSection={copied ? <IconCheck size={14} stroke={2} /> : <IconCopy size={14} stroke={1.8} />}
            onClick={copy}
          >
            {t(copied ? 'invoices.linkCopied' : 'invoices.copyPayLink')}
          </Button>
        )}
      </CopyButton>
    </Group>
  );
}
