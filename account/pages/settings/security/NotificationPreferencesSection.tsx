import { Group, Loader, Switch, Text } from '@mantine/core';
import { useEffect, useState } from 'react';
import {
  getNotificationPreferences,
  type NotificationEvent,
  setNotificationPreference,
} from '../../../api/notificationPreferences';
import { useActions } from '../../../shared/useActions';
import { useLatest } from '../../../shared/useLatest';
import classes from './NotificationPreferencesSection.module.css';
import { SectionCard } from './SectionCard';

const CHANNEL_LABELS: Record<string, string> = { push: 'Push', email: 'Email' };

const withChannel = (events: NotificationEvent[], code: string, channel: string, enabled: boolean) =>
  events.map((event) =>
    event.code === code
      ? {
          ...event,
          channels: event.channels.map((one) => (one.channel === channel ? { channel, enabled } : one)),
        }
      : event,
  );

export function NotificationPreferencesSection() {
  const latest = useLatest();
  const [events, setEvents] = useState<NotificationEvent[] | null>(null);
  const { busy, failure, run } = useActions();

  useEffect(() => {
    void run('load', async () => setEvents((await latest(getNotificationPreferences())).events));
  }, [run, latest]);

  const change = (code: string, channel: string, enabled: boolean) =>
    run(`${code}:${channel}`, async () => {
      await setNotificationPreference(code, channel, enabled);
      setEvents((current) => current && withChannel(current, code, channel, enabled));
    });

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
      {!events && <Loader size="sm" />}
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
