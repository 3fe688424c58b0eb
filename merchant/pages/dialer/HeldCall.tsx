import { Badge, Button, Divider, Group, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { useChange } from '../../../common/office/calls/useChange';
import { SearchSelect } from '../../../common/office/choices/SearchSelect';
import { getChoices } from '../../../common/office/form/getChoices';
import { Ltr } from '../../../common/office/Ltr';
import { PageCard } from '../../../common/office/PageCard';
import {
  callStatusColor,
  type DialerCall,
  dialerChanges,
  dialerQueries,
  getDialerCall,
} from '../../api/inbox/dialer';
import { ScrollIntoView } from '../../shared/ScrollIntoView';

/** Call results that can be simulated, with their labels. */
const SIMULATED_RESULTS = [
  { status: 'answered', label: 'dialer.mockAnswered' },
  { status: 'completed', label: 'dialer.mockCompleted', billable_seconds: 60 },
  { status: 'no_answer', label: 'dialer.mockNoAnswer', color: 'yellow' },
] as const;

export function HeldCall({ call, onChanged }: { call: DialerCall; onChanged: (call: DialerCall) => void }) {
  const { t } = useTranslation();
  const [disposition, setDisposition] = useState<string | null>(null);
  const dispositions = getChoices(useQuery(dialerQueries.dispositions()));
  const [error, setError] = useState<unknown>(null);
  const effects = {
    onDone(changed: DialerCall) {
      setError(null);
      onChanged(changed);
    },
    onFailure(refusal: unknown) {
      setError(refusal);
      // The call may have changed on the server.
      getDialerCall(call.id).then(onChanged, () => {});
    },
  };
  const confirm = useChange(dialerChanges.confirm, effects);
  const advance = useChange(dialerChanges.advance, effects);
  const apply = useChange(dialerChanges.setDisposition, effects);
  const isWaiting = call.status === 'created';

  return (
    <ScrollIntoView id={call.id}>
      <PageCard
        title={t('dialer.activeCall')}
        end={<Badge color={callStatusColor(call.status)}>{call.status}</Badge>}
      >
        <Stack gap="sm">
          <div>
            <Text fz={20} fw={600}>
              <Ltr>
                #{call.id} · {call.phone}
                {call.order_id !== null && ` · order #${call.order_id}`}
              </Ltr>
            </Text>
            {call.provider_call_uid && (
              <Text size="sm" c="dimmed" style={{ overflowWrap: 'anywhere' }}>
                <Ltr>uid: {call.provider_call_uid}</Ltr>
              </Text>
            )}
          </div>
          {isWaiting && (
            <div>
              <Button variant="filled" loading={confirm.isPending} onClick={() => confirm.press(call.id)}>
                {t('dialer.confirmDial')}
              </Button>
            </div>
          )}
          <Group gap="xs">
            {SIMULATED_RESULTS.map(({ label, ...state }) => (
              <Button
                key={state.status}
                size="xs"
                variant={'color' in state ? 'light' : 'default'}
                color={'color' in state ? state.color : undefined}
                loading={advance.isPending}
                onClick={() =>
                  advance.press({
                    id: call.id,
                    status: state.status,
                    ...('billable_seconds' in state && { billable_seconds: state.billable_seconds }),
                  })
                }
              >
                {t(label)}
              </Button>
            ))}
          </Group>
          <Divider />
          <Group
            data-ends-level
            component="form"
            align="flex-end"
            gap="xs"
            onSubmit={(event) => {
              event.preventDefault();
              if (disposition !== null) apply.press({ id: call.id, code: disposition });
            }}
          >
            <SearchSelect
              flex="1 1 220px"
              label={t('dialer.disposition')}
              data={dispositions.all.map(({ code, label_bn }) => ({
                value: code,
                label: `${label_bn} (${code})`,
              }))}
              value={disposition}
              onChange={setDisposition}
              {...dispositions.field}
            />
            <Button
              type="submit"
              variant={isWaiting ? 'default' : 'filled'}
              disabled={disposition === null}
              loading={apply.isPending}
            >
              {t('dialer.applyDisposition')}
            </Button>
          </Group>
          {call.disposition_code_id !== null && (
            <Text size="sm" c="dimmed" role="status">
              {t('dialer.dispositionApplied', { id: call.disposition_code_id })}
            </Text>
          )}
          <FailureAlert error={error} />
        </Stack>
      </PageCard>
    </ScrollIntoView>
  );
}
