import { Alert, Button, Card, Group, Stack, Text, Title } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { exportChange } from '../../../api/account';
import { ACCOUNT_BASE } from '../../../frame/addresses';
import { ShowIfPermitted } from '../../../frame/Gates';
import { ActiveSessions } from './ActiveSessions';
import { IpSecurityPanel } from './IpSecurityPanel';
import { LoginHistory } from './LoginHistory';

/** A person's logins and data, and the addresses that the company does not sell to. */
export default function SecuritySettingsPage() {
  const { t } = useTranslation();
  const [requested, setRequested] = useState(false);
  const exportData = useChange(exportChange, { onDone: () => setRequested(true) });

  return (
    <Stack className="crm-page">
      <div>
        <Title order={1}>{t('auth.securityTitle')}</Title>
        <Text c="dimmed">{t('auth.securitySubtitle')}</Text>
      </div>
      <FailureAlert error={exportData.error} />
      <Card>
        <Group justify="space-between">
          <div>
            <Title order={2} size="h3">
              {t('auth.credentialsOnAccount')}
            </Title>
            <Text size="sm" c="dimmed">
              {t('auth.credentialsOnAccountHint')}
            </Text>
          </div>
          <Button component="a" href={`${ACCOUNT_BASE}/settings/security`}>
            {t('auth.manageOnAccount')}
          </Button>
        </Group>
      </Card>
      <ShowIfPermitted code="feature.fraud_review">
        <IpSecurityPanel />
      </ShowIfPermitted>
      <ActiveSessions />
      <LoginHistory />
      <Card>
        <Group justify="space-between">
          <div>
            <Title order={2} size="h3">
              {t('auth.exportMyData')}
            </Title>
            <Text size="sm" c="dimmed">
              {t('auth.exportMyDataHint')}
            </Text>
          </div>
          <Button loading={exportData.isPending} onClick={() => exportData.press()}>
            {t('auth.exportMyData')}
          </Button>
        </Group>
        {/* The page's top may be out of sight from here. */}
        <FailureAlert error={exportData.error} />
        {requested && !exportData.error && (
          <Alert color="teal" mt="sm">
            {t('auth.exportRequested')}
          </Alert>
        )}
      </Card>
    </Stack>
  );
}
