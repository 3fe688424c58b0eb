import { Alert, Button, Code, Group, Text } from '@mantine/core';
import { useState } from 'react';
import { CopyButton } from '../../../../common/device/CopyButton';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { type RecoveryBackup, tenantChanges } from '../../../api/administration/tenant';
import { useTranslation } from '../../../frame/useTranslation';

interface BackupPasswordsProps {
  token: string;
  wereShown: boolean;
  onRevealed(): unknown;
}

/** The service shows the passwords once. They are only stored on this page. */
export function BackupPasswords({ token, wereShown, onRevealed }: BackupPasswordsProps) {
  const { t } = useTranslation();
  const [backups, setBackups] = useState<RecoveryBackup[] | null>(null);
  const reveal = useChange(tenantChanges.revealDeletionBackups, {
    onDone(response) {
      setBackups(response.backups);
      onRevealed();
    },
  });

  if (!backups && !wereShown) {
    return (
      <>
        <Alert color="yellow" title={t('auth.deletionStatus.recovery.title')}>
          {t('auth.deletionStatus.recovery.description')}
          <Button fullWidth mt="sm" loading={reveal.isPending} onClick={() => reveal.press(token)}>
            {t('auth.deletionStatus.recovery.showButton')}
          </Button>
        </Alert>
        <FailureAlert error={reveal.error} />
      </>
    );
  }
  return (
    <>
      <Alert color="green" title={t('auth.deletionStatus.revealed.title')}>
        <Text size="sm" fw={700} c="red">
          {t('auth.deletionStatus.revealed.warning')}
        </Text>
        {backups
          ? backups.map((backup) => <Backup key={backup.schema_name} backup={backup} />)
          : t('auth.deletionStatus.revealed.alreadyShown')}
      </Alert>
      <FailureAlert error={reveal.error} />
    </>
  );
}

function Backup({ backup }: { backup: RecoveryBackup }) {
  const { t } = useTranslation();
  return (
    <div>
      <Text size="xs" c="dimmed" mt="sm">
        {t('auth.deletionStatus.revealed.schemaLabel')}: <bdi>{backup.schema_name}</bdi>
      </Text>
      <Group gap="xs" wrap="nowrap">
        <Code block dir="ltr" flex={1} style={{ overflowWrap: 'anywhere', whiteSpace: 'pre-wrap' }}>
          {backup.recovery_password}
        </Code>
        <CopyButton value={backup.recovery_password}>
          {({ copied, copy }) => (
            <Button onClick={copy}>
              {t(copied ? 'auth.deletionStatus.revealed.copied' : 'auth.deletionStatus.revealed.copy')}
            </Button>
          )}
        </CopyButton>
      </Group>
    </div>
  );
}
