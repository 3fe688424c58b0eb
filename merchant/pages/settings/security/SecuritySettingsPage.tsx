import { Alert, Button, Stack, Text } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { exportChange } from '../../../api/account';
import { ACCOUNT_BASE } from '../../../frame/addresses';
import { ShowIfPermitted } from '../../../frame/Gates';
import { ActiveSessions } from './ActiveSessions';
import { IpSecurityPanel } from './IpSecurityPanel';
import { LoginHistory } from './LoginHistory';

/** The user's login history and data export, and the IP addresses that the company has blocked. */
export default function SecuritySettingsPage() {
  const { t } = useTranslation();
  const [requested, setRequested] = useState(false);
  const exportData = useChange(exportChange, { onDone: () => setRequested(true) });

  return (
    <Stack className="crm-page">
      <PageHead title={t('auth.securityTitle')} note={t('auth.securitySubtitle')} />
      <PageCard
        title={t('auth.credentialsOnAccount')}
        end={
          <Button component="a" href={`${ACCOUNT_BASE}/settings/security`}>
            {t('auth.manageOnAccount')}
          </Button>
        }
      >
        <Text size="sm" c="dimmed">
          {t('auth.credentialsOnAccountHint')}
        </Text>
      </PageCard>
      <ShowIfPermitted code="feature.fraud_review">
        <IpSecurityPanel />
      </ShowIfPermitted>
      <ActiveSessions />
      <LoginHistory />
      <PageCard
        title={t('auth.exportMyData')}
        end={
          <Button loading={exportData.isPending} onClick={() => exportData.press()}>
            {t('auth.exportMyData')}
          </Button>
        }
      >
        <Text size="sm" c="dimmed">
          {t('auth.exportMyDataHint')}
        </Text>
        <FailureAlert error={exportData.error} />
        {requested && !exportData.error && (
          <Alert color="teal" mt="sm">
            {t('auth.exportRequested')}
          </Alert>
        )}
      </PageCard>
    </Stack>
  );
}
