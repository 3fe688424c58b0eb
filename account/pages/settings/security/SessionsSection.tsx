import { Badge, Button, Group, Text } from '@mantine/core';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { hasSignedOut } from '../../../../common/session/logins';
import { type DeviceSession, listSessions, logoutAll, revokeSession } from '../../../api/deviceSessions';
import { useAuth } from '../../../frame/AuthProvider';
import { useTexts } from '../../../frame/i18n';
import { timeText } from '../../../shared/dateTime';
import { LoadState } from '../../../shared/LoadState';
import { useActions } from '../../../shared/useActions';
import { useLoaded } from '../../../shared/useLoaded';
import { SectionCard } from './SectionCard';

export function SessionsSection() {
  const t = useTexts();
  const { logout } = useAuth();
  const loaded = useLoaded(listSessions);
  const sessions = loaded.data?.sessions ?? [];
  const { busy, failure, run } = useActions({
    // Nothing to reload after ending this browser's own session.
    reload: async (inBackground) => hasSignedOut() || loaded.reload(inBackground),
  });

  const revoke = ({ id, current }: DeviceSession) =>
    run(id, async (once) => {
      await once(revokeSession, id);
      if (current) logout();
    });

  return (
    <SectionCard title={t('security.sessionsTitle')} help={t('security.sessionsHelp')}>
      <FailureAlert error={failure} />
      <LoadState of={loaded} />
      {sessions.map((session) => (
        <SessionRow
          key={session.id}
          session={session}
          revoking={busy === session.id}
          onRevoke={() => revoke(session)}
        />
      ))}
      {sessions.length > 1 && (
        <Button loading={busy === 'others'} onClick={() => run('others', logoutAll)}>
          {t('security.sessionsLogoutAll')}
        </Button>
      )}
    </SectionCard>
  );
}

interface SessionRowProps {
  session: DeviceSession;
  revoking: boolean;
  onRevoke(): void;
}

function SessionRow({ session, revoking, onRevoke }: SessionRowProps) {
  const t = useTexts();
  const { user_agent, ip, created_at, current } = session;
  const startedAt = created_at && timeText(created_at * 1000);
  return (
    <Group wrap="nowrap" justify="space-between">
      <div style={{ minWidth: 0 }}>
        <Group gap="xs" style={{ rowGap: 0 }}>
          <Text size="sm" fw={600} truncate>
            {user_agent || t('security.sessionUnknownDevice')}
          </Text>
          {current && (
            <Badge color="blue" style={{ flex: 'none' }}>
              {t('security.sessionThisDevice')}
            </Badge>
          )}
        </Group>
        <Text size="xs" c="dimmed">
          {[ip, startedAt].filter(Boolean).join(' · ')}
        </Text>
      </div>
      <Button size="xs" variant="light" color="red" loading={revoking} onClick={onRevoke} flex="none">
        {t('security.sessionRevoke')}
      </Button>
    </Group>
  );
}
