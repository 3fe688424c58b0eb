import { Badge, Button, Group, Input, Stack, Text } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { useChange } from '../../../common/office/calls/useChange';
import { Ltr } from '../../../common/office/Ltr';
import { PageCard } from '../../../common/office/PageCard';
import { type DialerCall, dialerChanges } from '../../api/inbox/dialer';
import { IVR_ORDER_CONFIRM_FLOW, ivrCallStatusColor, ivrChanges } from '../../api/inbox/ivr';
import { ScrollIntoView } from '../../shared/ScrollIntoView';

/** Id, phone number, order, kind and flow of a call, as far as they are set. */
const describeCall = ({ id, phone, order_id, call_kind, ivr_flow_id }: DialerCall) =>
  [
    `#${id}`,
    phone,
    order_id !== null && `order #${order_id}`,
    call_kind ?? 'ivr',
    ivr_flow_id != null && `flow #${ivr_flow_id}`,
  ]
    .filter(Boolean)
    .join(' · ');

export function VoiceCall({ call, onChanged }: { call: DialerCall; onChanged: (call: DialerCall) => void }) {
  const { t } = useTranslation();
  const [lastDigit, setLastDigit] = useState<string | null>(null);
  const [error, setError] = useState<unknown>(null);
  const pressKey = useChange(ivrChanges.pressKey, {
    onDone(changed, { digit }) {
      setError(null);
      setLastDigit(digit);
      onChanged(changed);
    },
    onFailure: setError,
  });
  const refresh = useChange(dialerChanges.refresh, {
    onDone(changed) {
      setError(null);
      onChanged(changed);
    },
    onFailure: setError,
  });
  return (
    <ScrollIntoView id={call.id}>
      <PageCard
        title={t('ivr.activeCall')}
        end={<Badge color={ivrCallStatusColor(call.status)}>{call.status}</Badge>}
      >
        <Stack gap="sm">
          <div style={{ overflowWrap: 'anywhere' }}>
            <Text fz={17} fw={600}>
              <Ltr>{describeCall(call)}</Ltr>
            </Text>
            {call.provider_call_uid && (
              <Text size="sm" c="dimmed">
                <Ltr>uid: {call.provider_call_uid}</Ltr>
              </Text>
            )}
          </div>
          <Input.Wrapper label={t('ivr.mockDtmf')} labelElement="div">
            <Group gap="xs">
              {IVR_ORDER_CONFIRM_FLOW.keys.map(({ digit, action }) => (
                <Button
                  key={digit}
                  loading={pressKey.isPending}
                  onClick={() => pressKey.press({ callId: call.id, digit })}
                >
                  {t('ivr.pressDigit', { digit, action })}
                </Button>
              ))}
              <Button variant="subtle" loading={refresh.isPending} onClick={() => refresh.press(call.id)}>
                {t('ivr.refresh')}
              </Button>
            </Group>
          </Input.Wrapper>
          {lastDigit !== null && (
            <Text size="sm" c="dimmed" role="status">
              {t('ivr.lastDigit', { digit: lastDigit })}
            </Text>
          )}
          <FailureAlert error={error} />
        </Stack>
      </PageCard>
    </ScrollIntoView>
  );
}
