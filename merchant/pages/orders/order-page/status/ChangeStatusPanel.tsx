import { Button, Group, Stack, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useChange } from '../../../../../common/office/calls/useChange';
import { PageCard } from '../../../../../common/office/PageCard';
import { statusOrColumnLabel } from '../../../../api/orders/orderLabels';
import { type Order, orderChanges } from '../../../../api/orders/orders';
import {
  type OrderStatus,
  type OrderStatusTransition,
  workflowQueries,
} from '../../../../api/orders/orderWorkflows';
import { DuplicateConfirmModal } from '../duplicates/DuplicateConfirmModal';
import { useOrderDuplicates } from '../useOrderDuplicates';
import { transitionFailure } from './transitionFailure';

/** Changes the status as the transition rules allow. Confirming a possible duplicate needs an extra confirmation. */
export function ChangeStatusPanel({ order }: { order: Order }) {
  const { t } = useTranslation();
  const statuses = useQuery(workflowQueries.statuses());
  const transitions = useQuery(workflowQueries.transitions());
  return (
    <PageCard title={t('orders.changeStatus')}>
      <Loaded query={[statuses, transitions]}>
        {([all, edges]) => <ChangeStatus order={order} statuses={all} transitions={edges} />}
      </Loaded>
    </PageCard>
  );
}

interface ChangeStatusProps {
  order: Order;
  statuses: readonly OrderStatus[];
  transitions: readonly OrderStatusTransition[];
}

function ChangeStatus({ order, statuses, transitions }: ChangeStatusProps) {
  const { t } = useTranslation();
  const [reason, setReason] = useState('');
  const [toConfirm, setToConfirm] = useState<string | null>(null);
  const duplicates = useOrderDuplicates(order.id);
  const targets = transitions.filter(({ from_code }) => from_code === order.status_code);

  const isCurrent = (target: string) => target === order.status_code;
  const { press, isPending, error } = useChange(orderChanges.transition, {
    isDone: ({ to_status_code }) => isCurrent(to_status_code),
    onDone() {
      setToConfirm(null);
      restoreFocus();
    },
  });
  const failure = error ? transitionFailure(error, t) : null;
  const change = (target: string) =>
    press({ id: order.id, to_status_code: target, reason: reason.trim() || undefined });
  const buttons = useRef<HTMLDivElement>(null);
  const categoryOf = (target: string) => statuses.find(({ code }) => code === target)?.category;

  function choose(target: string) {
    // Also asks if the duplicates could not be loaded.
    const mayRepeat = duplicates.isError || duplicates.data?.has_active_or_recent;
    if (categoryOf(target) === 'confirmed' && mayRepeat) setToConfirm(target);
    else change(target);
  }

  /** Restores the focus, as the clicked button is unmounted when the status changes. */
  function restoreFocus() {
    if (document.activeElement === document.body) buttons.current?.focus();
  }

  return (
    <>
      <Stack gap="sm">
        <TextInput
          label={t('orders.reason')}
          value={reason}
          onChange={(event) => setReason(event.currentTarget.value)}
        />
        {targets.length === 0 && <Text c="dimmed">{t('orders.noTransitions')}</Text>}
        <Group gap="xs" ref={buttons} tabIndex={-1}>
          {targets.map(({ to_code: target }) => (
            <Button
              key={target}
              c={categoryOf(target) === 'terminal_fail' ? 'red' : undefined}
              loading={isPending}
              onClick={() => choose(target)}
            >
              {statusOrColumnLabel(target, statuses, t)}
            </Button>
          ))}
        </Group>
        <FailureAlert error={failure} />
      </Stack>
      <DuplicateConfirmModal
        opened={toConfirm !== null && !isCurrent(toConfirm)}
        duplicates={duplicates.data}
        orderId={order.id}
        busy={isPending}
        failure={failure}
        onCancel={() => setToConfirm(null)}
        onProceed={() => toConfirm && change(toConfirm)}
        onClosed={() => {
          setToConfirm(null);
          restoreFocus();
        }}
      />
    </>
  );
}
