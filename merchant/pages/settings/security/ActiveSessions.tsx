import { Button, Card, Group, Stack, Title } from '@mantine/core';
import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { QueryErrorAlert } from '../../../../common/office/QueryErrorAlert';
import { listSessions, logoutAll, revokeSession } from '../../../api/account';
import { SettingsRow } from './SettingsRow';

const SESSIONS_KEY = ['auth', 'sessions'];

export function ActiveSessions() {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const { data, error } = useQuery({ queryKey: SESSIONS_KEY, queryFn: listSessions });
  const onSuccess = () => queryClient.invalidateQueries({ queryKey: SESSIONS_KEY });
  const revoke = useMutation({ mutationFn: revokeSession, onSuccess });
  const everywhere = useMutation({ mutationFn: logoutAll, onSuccess });

  return (
    <Card>
      <Group justify="space-between" mb="sm">
        <Title order={2} size="h3">
          {t('auth.sessions')}
        </Title>
        <Button
          variant="light"
          color="red"
          loading={everywhere.isPending}
          onClick={() => everywhere.mutate()}
        >
          {t('auth.logoutAll')}
        </Button>
      </Group>
      {error && <QueryErrorAlert error={error} />}
      <Stack gap="xs" role="list" aria-label={t('auth.sessions')}>
        {data?.items?.map(({ id, device_label, current, ip, last_seen_at }) => (
          <SettingsRow
            key={id}
            title={`${device_label || t('auth.unknownDevice')}${current ? ` (${t('auth.currentSession')})` : ''}`}
            detail={`${ip || '—'} · ${last_seen_at}`}
          >
            {!current && (
              <Button loading={revoke.isPending} onClick={() => revoke.mutate(id)}>
                {t('auth.revoke')}
              </Button>
            )}
          </SettingsRow>
        ))}
      </Stack>
    </Card>
  );
}
