import { Badge, Button, Group, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../common/office/calls/Loaded';
import { Ltr } from '../../../common/office/Ltr';
import { openConfirmDialog } from '../../../common/office/openConfirmDialog';
import { formatBnMoment } from '../../../common/office/values/dates';
import { gatewayChanges, gatewayQueries, type LoginSession } from '../../api/administration/gateway';
import { useTranslation } from '../../frame/useTranslation';
import { useRowChange } from '../../shared/useRowChange';
import { useSignOut } from '../../shared/useSignOut';

const LONGEST_NAME = 48;

/** The devices that are signed in. */
export function SessionsSection() {
  const { t } = useTranslation();
  const sessions = useQuery(gatewayQueries.sessions());
  return (
    <Stack>
      <Text c="dimmed">{t('settings.sessions.description')}</Text>
      <Loaded query={sessions}>
        {(devices) => (
          <Stack component="ul" gap="md" m={0} p={0} aria-label={t('session.sessions.table.device')}>
            {devices.length === 0 && t('session.sessions.empty')}
            {devices.map((session) => (
              <Device key={session.id} session={session} />
            ))}
          </Stack>
        )}
      </Loaded>
    </Stack>
  );
}

function Device({ session }: { session: LoginSession }) {
  const { t } = useTranslation();
  const signOut = useSignOut();
  const revoke = useRowChange(gatewayChanges.revokeSession);
  const { device_info, ip, is_current, last_seen_at, id } = session;
  const name = device_info.trim();
  const end = () =>
    is_current ? openConfirmDialog(t('session.sessions.currentSessionConfirm'), signOut) : revoke.press(id);

  return (
    <li style={{ listStyle: 'none' }}>
      <Group wrap="nowrap" justify="space-between">
        <div style={{ minWidth: 0, overflowWrap: 'anywhere' }}>
          <Text fw={600}>
            {name.length > LONGEST_NAME
              ? `${name.slice(0, LONGEST_NAME)}…`
              : name || t('session.sessions.unknownDevice')}
          </Text>
          {is_current && <Badge color="teal">{t('session.sessions.currentSession')}</Badge>}
          <Text size="xs" c="dimmed">
            <Ltr>{ip || '—'}</Ltr> · <bdi>{formatBnMoment(last_seen_at)}</bdi>
          </Text>
        </div>
        <Button
          variant={is_current ? 'light' : 'default'}
          color="red"
          c="red"
          flex="none"
          loading={revoke.isPending}
          onClick={end}
        >
          {t('session.sessions.logout')}
        </Button>
      </Group>
    </li>
  );
}
