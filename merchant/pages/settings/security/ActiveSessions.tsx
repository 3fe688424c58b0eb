import { Button, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { formatMoment } from '../../../../common/office/values/dates';
import { sessionChanges, sessionsQuery } from '../../../api/account';
import { SettingsRow } from './SettingsRow';

export function ActiveSessions() {
  const { t } = useTranslation();
  const sessions = useQuery(sessionsQuery());
  const revoke = useChange(sessionChanges.revoke);
  const logoutAll = useChange(sessionChanges.logoutAll);

  return (
    <PageCard
      title={t('auth.sessions')}
      end={
        <Button variant="light" color="red" loading={logoutAll.isPending} onClick={() => logoutAll.press()}>
          {t('auth.logoutAll')}
        </Button>
      }
    >
      <Loaded query={sessions}>
        {({ items = [] }) => (
          <Stack gap="xs" role="list" aria-label={t('auth.sessions')}>
            {items.map(({ id, device_label, current, ip, last_seen_at }) => (
              <SettingsRow
                key={id}
                title={`${device_label || t('auth.unknownDevice')}${current ? ` (${t('auth.currentSession')})` : ''}`}
                detail={`${ip || '—'} · ${formatMoment(last_seen_at)}`}
              >
                {!current && (
                  <Button loading={revoke.isPending} onClick={() => revoke.press(id)}>
                    {t('auth.revoke')}
                  </Button>
                )}
              </SettingsRow>
            ))}
          </Stack>
        )}
      </Loaded>
      <FailureAlert error={logoutAll.error ?? revoke.error} />
    </PageCard>
  );
}
