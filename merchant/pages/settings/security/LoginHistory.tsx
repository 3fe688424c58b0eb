import { Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { formatMoment } from '../../../../common/office/values/dates';
import { loginHistoryQuery } from '../../../api/account';
import { SettingsRow } from './SettingsRow';

export function LoginHistory() {
  const { t } = useTranslation();
  const history = useQuery(loginHistoryQuery());

  return (
    <PageCard title={t('auth.loginHistory')}>
      <Text size="sm" c="dimmed" mb="sm">
        {t('auth.loginHistoryHint')}
      </Text>
      <Loaded query={history}>
        {({ items = [] }) => (
          <Stack gap="xs" role="list" aria-label={t('auth.loginHistory')}>
            {items.map(({ id, success, failure_reason, device_label, ip, occurred_at }) => (
              <SettingsRow
                key={id}
                title={`${t(success ? 'auth.loginOk' : 'auth.loginFail')}${failure_reason ? ` (${failure_reason})` : ''}`}
                detail={`${device_label || t('auth.unknownDevice')} · ${ip || '—'} · ${formatMoment(occurred_at)}`}
              />
            ))}
          </Stack>
        )}
      </Loaded>
    </PageCard>
  );
}
