import { Badge, Button, Group } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useChange } from '../../../../../common/office/calls/useChange';
import { Ltr } from '../../../../../common/office/Ltr';
import { PageCard } from '../../../../../common/office/PageCard';
import { DataTable } from '../../../../../common/office/table/DataTable';
import { formatTaka } from '../../../../../common/office/values/amounts';
import {
  formatDateBnOrDash,
  WITHDRAWAL_STATUS_COLORS,
  type WithdrawalStatus,
  walletChanges,
  walletQueries,
} from '../../../../api/staff/wallet';

const ACTIONS = {
  approve: { textKey: 'wallet.approve', color: 'blue' },
  paid: { textKey: 'wallet.markPaid', color: 'teal' },
  reject: { textKey: 'wallet.reject', color: 'red' },
} as const;

const actionsFor = (status: WithdrawalStatus) => [
  ...(status === 'pending' ? (['approve'] as const) : []),
  ...(status === 'approved' ? (['paid'] as const) : []),
  'reject' as const,
];

/** All staff's withdrawal requests that are not decided or not paid yet. */
export function WithdrawalQueue() {
  const { t } = useTranslation();
  const queue = useQuery(walletQueries.queue());
  const decide = useChange(walletChanges.decide, {
    isDone: ({ id, action }) =>
      queue.data?.results.some((one) => one.id === id && one.status === 'approved' && action === 'approve'),
  });
  return (
    <PageCard title={t('wallet.pendingQueue')}>
      <Loaded query={queue}>
        {({ results }) => (
          <DataTable
            minWidth={820}
            rows={results}
            empty={t('wallet.queueEmpty')}
            columns={[
              {
                head: t('wallet.user'),
                phone: [1, 'start'],
                cell: ({ user_name, user_id }) => (
                  <b>
                    <bdi>{user_name || `#${user_id}`}</bdi>
                  </b>
                ),
              },
              {
                head: t('wallet.amount'),
                phone: [1, 'end'],
                end: true,
                cell: ({ amount }) => <Ltr>{formatTaka(amount)}</Ltr>,
              },
              { head: t('wallet.method'), phone: [2, 'start'], cell: ({ method }) => method || '—' },
              {
                head: t('wallet.note'),
                phone: [3, 'start'],
                cell: ({ note }) => (note ? <bdi>{note}</bdi> : '—'),
              },
              {
                head: t('wallet.statusLabel'),
                phone: [2, 'end'],
                cell: ({ status }) => (
                  <Badge color={WITHDRAWAL_STATUS_COLORS[status]}>{t(`wallet.status.${status}`)}</Badge>
                ),
              },
              {
                head: t('wallet.date'),
                phone: [2, 'next'],
                cell: ({ created_at }) => formatDateBnOrDash(created_at),
              },
              {
                head: '',
                pinned: true,
                phone: [4, 'start'],
                end: true,
                cell: ({ id, status }) => (
                  <Group gap="xs" justify="flex-end" wrap="nowrap">
                    {actionsFor(status).map((action) => (
                      <Button
                        key={action}
                        size="compact-sm"
                        variant="light"
                        color={ACTIONS[action].color}
                        loading={decide.isPending || decide.shown?.id === id}
                        onClick={() => decide.press({ id, action })}
                      >
                        {t(ACTIONS[action].textKey)}
                      </Button>
                    ))}
                  </Group>
                ),
              },
            ]}
          />
        )}
      </Loaded>
      <FailureAlert error={decide.error} />
    </PageCard>
  );
}
