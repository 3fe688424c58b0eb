import { Alert, Badge, Button, Group, Loader, Text } from '@mantine/core';
import { useCallback, useEffect, useState } from 'react';
import { type DeviceSession, listSessions, logoutAll, revokeSession } from '../../../api/deviceSessions';
import { useTexts } from '../../../frame/i18n';
import { useActions } from '../../../shared/useActions';
import { useLatest } from '../../../shared/useLatest';
import { SectionCard } from './SectionCard';
import { useLeave } from './useLeave';

export function SessionsSection() {
  const t = useTexts();
  const leave = useLeave();
  const latest = useLatest();
  const [sessions, setSessions] = useState<DeviceSession[]>([]);
  const { busy, failure, run } = useActions();

  const load = useCallback(async () => {
    setSessions((await latest(listSessions())).sessions);
  }, [latest]);

  useEffect(() => {
    void run('load', load);
  }, [run, load]);

  const revoke = ({ id, current }: DeviceSession) =>
    run(id, async () => {
      await revokeSession(id);
      await (current ? leave() : load());
    });

  const revokeOthers = () =>
    run('others', async () => {
      await logoutAll();
      await load();
    });

  return (
    <SectionCard title={t('security.sessionsTitle')} help={t('security.sessionsHelp')}>
      {failure && <Alert color="red">{failure}</Alert>}
      {busy === 'load' && <Loader size="sm" />}
      {sessions.map((session) => (
        <SessionRow
          key={session.id}
          session={session}
          revoking={busy === session.id}
          onRevoke={() => revoke(session)}
        />
      ))}
      {sessions.length > 1 && (
        <Button loading={busy === 'others'} onClick={revokeOthers}>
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
  const startedAt = created_at ? new Date(created_at * 1000).toLocaleString() : '';
  return (
    <Group wrap="nowrap" justify="space-between">
      <div style={{ minWidth: 0 }}>
        <Group gap="xs" wrap="nowrap">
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
