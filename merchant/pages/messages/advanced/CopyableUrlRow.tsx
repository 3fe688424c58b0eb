import { Button, Group, Text, Tooltip } from '@mantine/core';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import IconCopy from '@tabler/icons-react/icons/IconCopy';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { copyToClipboard } from '../../../../common/office/copyToClipboard';
import { Ltr } from '../../../../common/office/Ltr';

export function CopyableUrlRow({ label, address }: { label: string; address: string }) {
  const { t } = useTranslation();
  const [isCopied, setIsCopied] = useState(false);
  return (
    <Group gap="sm" wrap="nowrap" justify="space-between">
      <Text size="sm" c="dimmed" truncate title={address}>
        {label}: <Ltr>{address}</Ltr>
      </Text>
      <Tooltip withArrow label={isCopied ? '✓' : 'copy'}>
        <Button
          size="compact-sm"
          flex="none"
          leftSection={isCopied ? <IconCheck size={16} stroke={1.6} /> : <IconCopy size={16} stroke={1.6} />}
          onClick={async () => setIsCopied(await copyToClipboard(address))}
        >
          {isCopied ? '✓' : t('common.copy')}
        </Button>
      </Tooltip>
    </Group>
  );
}
