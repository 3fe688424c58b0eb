import { Alert, Button, Group, Stack, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { PageCard } from '../../../../../common/office/PageCard';
import { opsQueueKeys } from '../../../../api/orderHub';
import { statusOrColumnLabel } from '../../../../api/orderLabels';
import { type Order, orderKeys, transitionOrder } from '../../../../api/orders';
import { listOrderStatuses, listOrderStatusTransitions } from '../../../../api/orderWorkflows';
import { DuplicateConfirmModal } from '../duplicates/DuplicateConfirmModal';
import { useOrderDuplicates } from '../useOrderDuplicates';
import { transitionFailure } from './transitionFailure';

/** Takes the order along the allowed changes; one that may be a duplicate is confirmed only on purpose. */
export function ChangeStatusPanel({ order }: { order: Order }) {
  const { t } = useTranslation();
  const [reason, setReason] = useState('');
  const [toConfirm, setToConfirm] = useState<string | null>(null);
  const [failure, setFailure] = useState<string | null>(null);
  const { data: duplicates } = useOrderDuplicates(order.id);
  const { data: statuses = [] } = useQuery({ queryKey: orderKeys.statuses(), queryFn: listOrderStatuses });
  const { data: transitions = [] } = useQuery({
    queryKey: orderKeys.transitions(),
    queryFn: listOrderStatusTransitions,
  });
  const targets = transitions.filter(({ from_code }) => from_code === order.status_code);

  const change = useSentChange(
    (target: string) =>
      transitionOrder(order.id, { to_status_code: target, via: 'api', reason: reason.trim() || undefined }),
    {
      touches: [orderKeys.detail(order.id), orderKeys.lists(), opsQueueKeys.duplicates(order.id)],
      onFailure: (_message, error) => setFailure(error ? transitionFailure(error, t) : null),
      onDone() {
        setToConfirm(null);
        keepPlace();
      },
    },
  );
  const buttons = useRef<HTMLDivElement>(null);
  const categoryOf = (target: string) => statuses.find(({ code }) => code === target)?.category;

  function choose(target: string) {
    setFailure(null);
    if (categoryOf(target) === 'confirmed' && duplicates?.has_active_or_recent) setToConfirm(target);
    else change.mutate(target);
  }

  /** A new status takes away the button that was pressed, and with it the place of the keyboard. */
  function keepPlace() {
    if (document.activeElement === document.body) buttons.current?.focus();
  }

  return (
    <PageCard title={t('orders.changeStatus')}>
      <Stack gap="sm">
        {failure && <Alert color="red">{failure}</Alert>}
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
              loading={change.isPending}
              onClick={() => choose(target)}
            >
              {statusOrColumnLabel(target, statuses, t)}
            </Button>
          ))}
        </Group>
      </Stack>
      <DuplicateConfirmModal
        opened={toConfirm !== null}
        duplicates={duplicates}
        orderId={order.id}
        busy={change.isPending}
        failure={failure}
        onCancel={() => setToConfirm(null)}
        onProceed={() => toConfirm && change.mutate(toConfirm)}
        onClosed={keepPlace}
      />
    </PageCard>
  );
}
