import { Badge, Button } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useChange } from '../../../../../common/office/calls/useChange';
import { Ltr } from '../../../../../common/office/Ltr';
import { PageCard } from '../../../../../common/office/PageCard';
import { DataTable } from '../../../../../common/office/table/DataTable';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { formatTaka } from '../../../../../common/office/values/amounts';
import {
  formatDateBnOrDash,
  WITHDRAWAL_STATUS_COLORS,
  walletChanges,
  walletQueries,
} from '../../../../api/staff/wallet';

/** Hidden until the user has requested a withdrawal. */
export function MyWithdrawals() {
  const { t } = useTranslation();
  const withdrawals = useQuery(walletQueries.myWithdrawals());
  const cancel = useChange(walletChanges.cancel, { onDone: () => showSuccessToast(t('wallet.cancelled')) });
  if (withdrawals.data?.results.length === 0) return null;
  return (
    <PageCard title={t('wallet.myWithdrawals')}>
      <Loaded query={withdrawals}>
        {({ results }) => (
          <DataTable
            minWidth={440}
            rows={results}
            columns={[
              {
                head: t('wallet.amount'),
                phone: [1, 'start'],
                cell: ({ amount }) => <Ltr>{formatTaka(amount)}</Ltr>,
              },
              { head: t('wallet.method'), phone: [2, 'start'], cell: ({ method }) => method || '—' },
              {
                head: t('wallet.statusLabel'),
                phone: [1, 'end'],
                cell: ({ status }) => (
                  <Badge color={WITHDRAWAL_STATUS_COLORS[status]}>{t(`wallet.status.${status}`)}</Badge>
                ),
              },
              {
                head: t('wallet.date'),
                phone: [2, 'next'],
                end: true,
                cell: ({ created_at }) => formatDateBnOrDash(created_at),
              },
              {
                head: '',
                phone: [2, 'end'],
                end: true,
                cell: ({ id, status }) =>
                  status === 'pending' && (
                    <Button
                      size="compact-sm"
                      variant="subtle"
                      color="red"
                      loading={cancel.isPending}
                      onClick={() => cancel.press(id)}
                    >
                      {t('wallet.cancel')}
                    </Button>
                  ),
              },
            ]}
          />
        )}
      </Loaded>
      <FailureAlert error={cancel.error} />
    </PageCard>
  );
}
