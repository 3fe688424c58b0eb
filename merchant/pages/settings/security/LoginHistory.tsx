import { Card, Stack, Text, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/FailureAlert';
import { loginHistoryQuery } from '../../../api/account';
import { SettingsRow } from './SettingsRow';

export function LoginHistory() {
  const { t } = useTranslation();
  const { data, error, refetch } = useQuery(loginHistoryQuery());

  return (
    <Card>
      <Title order={2} size="h3">
        {t('auth.loginHistory')}
      </Title>
      <Text size="sm" c="dimmed" mb="sm">
        {t('auth.loginHistoryHint')}
      </Text>
      {error && <FailureAlert error={error} onRetry={refetch} />}
      <Stack gap="xs" role="list" aria-label={t('auth.loginHistory')}>
        {data?.items?.map(({ id, success, failure_reason, device_label, ip, occurred_at }) => (
          <SettingsRow
            key={id}
            title={`${t(success ? 'auth.loginOk' : 'auth.loginFail')}${failure_reason ? ` (${failure_reason})` : ''}`}
            detail={`${device_label || t('auth.unknownDevice')} · ${ip || '—'} · ${occurred_at}`}
          />
        ))}
      </Stack>
    </Card>
  );
}
