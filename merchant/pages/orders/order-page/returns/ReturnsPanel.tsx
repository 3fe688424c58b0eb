import { Alert, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { failureText } from '../../../../../common/failures/failureText';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useChange } from '../../../../../common/office/calls/useChange';
import { PageCard } from '../../../../../common/office/PageCard';
import type { Order } from '../../../../api/orders/orders';
import { paymentQueries, returnChanges } from '../../../../api/orders/payments';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { CurrentReturn, type ReturnOutcome } from './CurrentReturn';
import { ReturnsTable } from './ReturnsTable';
import { StartReturnForm } from './StartReturnForm';

/** Returns of the order, which are started, inspected line by line, or rejected. */
export function ReturnsPanel({ order }: { order: Pick<Order, 'id' | 'items'> }) {
  const { t } = useTranslation();
  const [chosenId, setChosenId] = useState<number | null>(null);
  const [outcome, setOutcome] = useState<ReturnOutcome | null>(null);
  const returns = useQuery(paymentQueries.returns(order.id));
  const current = returns.data?.find(({ id }) => id === chosenId) ?? returns.data?.[0];

  function choose(id: number) {
    setChosenId(id);
    setOutcome(null);
  }

  const reject = useChange(returnChanges.reject, {
    onDone: () => setOutcome({ success: t('returns.rejectSuccess') }),
    onFailure: (error) => setOutcome({ failure: failureText(error) }),
  });

  return (
    <PageCard title={t('returns.title')}>
      <Stack>
        {outcome && <OutcomeAlert outcome={outcome} />}
        <ShowIfPermitted code="feature.return_order">
          <StartReturnForm orderId={order.id} onStart={() => setOutcome(null)} onStarted={choose} />
        </ShowIfPermitted>
        <Stack gap="xs">
          <Text size="sm" fw={600}>
            {t('returns.listTitle')}
          </Text>
          <Loaded query={returns}>
            {(data) => (
              <ReturnsTable
                returns={data}
                currentId={current?.id}
                rejecting={reject.isPending}
                onSelect={choose}
                onReject={(id) => {
                  if (!window.confirm(t('returns.rejectConfirm'))) return;
                  setOutcome(null);
                  reject.press({ id, order_id: order.id });
                }}
              />
            )}
          </Loaded>
        </Stack>
        {current && <CurrentReturn key={current.id} order={order} current={current} onOutcome={setOutcome} />}
      </Stack>
    </PageCard>
  );
}

/** The clicked button is further down, so the message may be out of view. */
const scrollToAlert = (alert: HTMLElement | null) => alert?.scrollIntoView({ block: 'nearest' });

function OutcomeAlert({ outcome }: { outcome: ReturnOutcome }) {
  const { t } = useTranslation();
  if ('failure' in outcome) return <FailureAlert error={outcome.failure} />;
  const { success, inspection } = outcome;
  return (
    <Alert color="teal" title={success} ref={scrollToAlert} style={{ scrollMarginBlock: 84 }}>
      {inspection &&
        t('returns.atomicSummary', {
          courier: inspection.courier_charge,
          unitCost: inspection.unit_cost ?? '—',
          stockMove: inspection.stock_move_id ?? '—',
        })}
    </Alert>
  );
}
