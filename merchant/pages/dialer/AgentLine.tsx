import { Button, Group, Text } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { useChange } from '../../../common/office/calls/useChange';
import { Ltr } from '../../../common/office/Ltr';
import { PageCard } from '../../../common/office/PageCard';
import { dialerChanges } from '../../api/inbox/dialer';

/** Shown instead of the session token. */
const MASK = '••••••••';

export function AgentLine() {
  const { t } = useTranslation();
  const [isOn, setIsOn] = useState<boolean | null>(null);
  const [adapter, setAdapter] = useState<string | null>(null);
  const [error, setError] = useState<unknown>(null);
  const line = useChange(dialerChanges.enableLine, {
    onDone(answer) {
      setError(null);
      setIsOn(answer.calling_enabled);
    },
    onFailure: setError,
  });
  const session = useChange(dialerChanges.openSession, {
    onDone(answer) {
      setError(null);
      setAdapter(answer.adapter_code);
    },
    onFailure: setError,
  });
  return (
    <PageCard title={t('dialer.hooks')}>
      <Text size="sm" c="dimmed" mb="sm">
        {t('dialer.hooksHint')}
      </Text>
      <Group gap="xs">
        <Button loading={line.isPending} onClick={() => line.press()}>
          {t('dialer.enableLine')}
        </Button>
        <Button loading={session.isPending} onClick={() => session.press()}>
          {t('dialer.mintSession')}
        </Button>
      </Group>
      <Group gap="md" mt={isOn === null && adapter === null ? 0 : 'sm'} role="status">
        {isOn !== null && (
          <Text size="sm" fw={600}>
            {t('dialer.lineStatus', { status: t(isOn ? 'dialer.on' : 'dialer.off') })}
          </Text>
        )}
        {adapter !== null && (
          <Text size="sm" c="dimmed">
            {t('dialer.sessionToken')}: <Ltr>{`${adapter} ${MASK}`}</Ltr>
          </Text>
        )}
      </Group>
      <FailureAlert error={error} />
    </PageCard>
  );
}
