import { Alert, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { PageCard } from '../../../../../common/office/PageCard';
import { QueryErrorAlert } from '../../../../../common/office/QueryErrorAlert';
import type { Order } from '../../../../api/orders';
import {
  listOrderReturns,
  paymentKeys,
  type ReturnInspectionResult,
  rejectReturn,
} from '../../../../api/payments';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { touchedByReturns } from '../touched';
import { CurrentReturn } from './CurrentReturn';
import { ReturnsTable } from './ReturnsTable';
import { StartReturnForm } from './StartReturnForm';

/** What became of the last thing that was done to a return. */
export type ReturnOutcome = { failure: string } | { success: string; inspection?: ReturnInspectionResult };

/** Parcels that come back: announced, inspected line by line, or rejected. */
export function ReturnsPanel({ order }: { order: Pick<Order, 'id' | 'items'> }) {
  const { t } = useTranslation();
  const [chosenId, setChosenId] = useState<number | null>(null);
  const [outcome, setOutcome] = useState<ReturnOutcome | null>(null);
  const { data: returns, error } = useQuery({
    queryKey: paymentKeys.returns(order.id),
    queryFn: () => listOrderReturns(order.id),
  });
  const current = returns?.find(({ id }) => id === chosenId) ?? returns?.[0];

  const showFailure = (failure: string | null) => setOutcome(failure === null ? null : { failure });

  function choose(id: number) {
    setChosenId(id);
    setOutcome(null);
  }

  const reject = useSentChange(rejectReturn, {
    touches: touchedByReturns(order.id),
    onFailure: showFailure,
    onDone: () => setOutcome({ success: t('returns.rejectSuccess') }),
  });

  return (
    <PageCard title={t('returns.title')}>
      <Stack>
        {outcome && <OutcomeAlert outcome={outcome} />}
        <ShowIfPermitted code="feature.return_order">
          <StartReturnForm orderId={order.id} onStarted={choose} onFailure={showFailure} />
        </ShowIfPermitted>
        <Stack gap="xs">
          <Text size="sm" fw={600}>
            {t('returns.listTitle')}
          </Text>
          {error && <QueryErrorAlert error={error} />}
          {returns && (
            <ReturnsTable
              returns={returns}
              currentId={current?.id}
              rejecting={reject.isPending}
              onSelect={choose}
              onReject={(id) => window.confirm(t('returns.rejectConfirm')) && reject.mutate(id)}
            />
          )}
        </Stack>
        {current && <CurrentReturn order={order} current={current} onOutcome={setOutcome} />}
      </Stack>
    </PageCard>
  );
}

function OutcomeAlert({ outcome }: { outcome: ReturnOutcome }) {
  const { t } = useTranslation();
  if ('failure' in outcome) return <Alert color="red">{outcome.failure}</Alert>;
  const { success, inspection } = outcome;
  return (
    <Alert color="teal" title={success}>
      {inspection &&
        t('returns.atomicSummary', {
          courier: inspection.courier_charge,
          unitCost: inspection.unit_cost ?? '—',
          stockMove: inspection.stock_move_id ?? '—',
        })}
    </Alert>
  );
}
