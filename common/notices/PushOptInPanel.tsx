import { Button, Card, Stack, Text, Title } from '@mantine/core';
import IconBell from '@tabler/icons-react/icons/IconBell';
import IconBellOff from '@tabler/icons-react/icons/IconBellOff';
import { useEffect, useState } from 'react';
import type { PushResult } from './push';

interface PushOptInPanelProps {
  alerts: {
    enable(): Promise<PushResult>;
    isOn(): Promise<boolean>;
    disable(): Promise<void>;
  };
  texts: {
    title: string;
    hint: string;
    enable: string;
    disable: string;
    disabled: string;
    /** When switching off failed without a reason. */
    disableFailed: string;
    /** The message for each outcome of switching on, unless a failure has its own. */
    outcome: Record<PushResult['status'], string>;
  };
  /** Colour of success messages. */
  goodColor?: string;
}

/** Switches alerts on this device on and off. Only asks for the browser's permission after a click. */
export function PushOptInPanel({ alerts, texts, goodColor = 'teal' }: PushOptInPanelProps) {
  const [on, setOn] = useState(false);
  const [busy, setBusy] = useState(false);
  const [message, setMessage] = useState<{ text: string; failed: boolean } | null>(null);

  useEffect(() => {
    let shown = true;
    alerts.isOn().then(
      (answer) => shown && setOn(answer),
      () => undefined,
    );
    return () => {
      shown = false;
    };
  }, [alerts]);

  async function enable() {
    const result = await alerts.enable();
    const failed = result.status !== 'subscribed';
    if (!failed) setOn(true);
    const detail = result.status === 'error' ? result.detail : '';
    setMessage({ text: detail || texts.outcome[result.status], failed });
  }

  async function disable() {
    try {
      await alerts.disable();
      setOn(false);
      setMessage({ text: texts.disabled, failed: false });
    } catch (error) {
      setMessage({ text: (error instanceof Error && error.message) || texts.disableFailed, failed: true });
    }
  }

  async function run(operation: () => Promise<void>) {
    setBusy(true);
    setMessage(null);
    await operation();
    setBusy(false);
  }

  return (
    <Card padding="md">
      <Stack gap="xs" align="flex-start">
        <Title order={3} size="h4">
          {texts.title}
        </Title>
        <Text size="sm" c="dimmed">
          {texts.hint}
        </Text>
        {on ? (
          <Button
            variant="light"
            color="gray"
            leftSection={<IconBellOff size={16} stroke={1.6} />}
            loading={busy}
            onClick={() => run(disable)}
            data-testid="push-opt-out-btn"
          >
            {texts.disable}
          </Button>
        ) : (
          <Button
            variant="light"
            color="teal"
            leftSection={<IconBell size={16} stroke={1.6} />}
            loading={busy}
            onClick={() => run(enable)}
            data-testid="push-opt-in-btn"
          >
            {texts.enable}
          </Button>
        )}
        {message && (
          <Text
            size="sm"
            c={message.failed ? 'red' : goodColor}
            role="status"
            data-testid="push-opt-in-message"
          >
            {message.text}
          </Text>
        )}
      </Stack>
    </Card>
  );
}
