import { Alert, Button, Card, Group, Stack, Text, Title } from '@mantine/core';
import { useMutation } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { errorText } from '../../../../common/office/calls/errorText';
import { requestDataExport } from '../../../api/account';
import { ACCOUNT_BASE } from '../../../frame/addresses';
import { ShowIfPermitted } from '../../../frame/Gates';
import { ActiveSessions } from './ActiveSessions';
import { IpSecurityPanel } from './IpSecurityPanel';
import { LoginHistory } from './LoginHistory';

/** A person's logins and data, and the addresses that the company does not sell to. */
export default function SecuritySettingsPage() {
  const { t } = useTranslation();
  const [requested, setRequested] = useState(false);
  const [failure, setFailure] = useState<string | null>(null);
  const exportData = useMutation({
    mutationFn: requestDataExport,
    onSuccess: () => {
      setFailure(null);
      setRequested(true);
    },
    onError: (error) => setFailure(errorText(error)),
  });

  return (
    <Stack className="crm-page">
      <div>
        <Title order={1}>{t('auth.securityTitle')}</Title>
        <Text c="dimmed">{t('auth.securitySubtitle')}</Text>
      </div>
      {failure && <Alert color="red">{failure}</Alert>}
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
          <Button loading={exportData.isPending} onClick={() => exportData.mutate()}>
            {t('auth.exportMyData')}
          </Button>
        </Group>
        {requested && (
          <Alert color="teal" mt="sm">
            {t('auth.exportRequested')}
          </Alert>
        )}
      </Card>
    </Stack>
  );
}
