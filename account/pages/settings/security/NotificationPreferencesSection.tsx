import { Group, Switch, Text } from '@mantine/core';
import { getNotificationPreferences, setNotificationPreference } from '../../../api/notificationPreferences';
import { LoadState } from '../../../shared/LoadState';
import { useActions } from '../../../shared/useActions';
import { useLoaded } from '../../../shared/useLoaded';
import classes from './NotificationPreferencesSection.module.css';
import { SectionCard } from './SectionCard';

const CHANNEL_LABELS: Record<string, string> = { push: 'Push', email: 'Email' };

export function NotificationPreferencesSection() {
  const loaded = useLoaded(getNotificationPreferences);
  const events = loaded.data?.events;
  const { busy, failure, run } = useActions({ reload: loaded.reload });

  const change = (code: string, channel: string, enabled: boolean) =>
    run(`${code}:${channel}`, () => setNotificationPreference(code, channel, enabled));

  return (
    <SectionCard
      title="Notification preferences"
      help="Choose which channels you get notified on for each event, across every Brimvale product."
    >
      {failure && (
        <Text size="xs" c="red" role="alert">
          {failure}
        </Text>
      )}
      <LoadState of={loaded} />
      {events?.length === 0 && <Text size="sm">No notification events are registered yet.</Text>}
      {events?.map(({ code, display_name, description, channels }) => (
        <fieldset key={code} className={classes.event}>
          <legend>{display_name}</legend>
          {description && (
            <Text size="xs" c="dimmed">
              {description}
            </Text>
          )}
          <Group mt="xs">
            {channels.map(({ channel, enabled }) => (
              <Switch
                key={channel}
                label={CHANNEL_LABELS[channel] ?? channel}
                checked={enabled}
                disabled={busy === `${code}:${channel}`}
                onChange={(event) => change(code, channel, event.currentTarget.checked)}
              />
            ))}
          </Group>
        </fieldset>
      ))}
    </SectionCard>
  );
}
