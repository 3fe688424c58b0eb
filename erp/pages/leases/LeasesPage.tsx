import { Button, Group, Select, Stack, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { type DataColumn, DataTable } from '../../../common/office/table/DataTable';
import { showSuccessToast } from '../../../common/office/toasts';
import { useDialogFor } from '../../../common/office/useDialogFor';
import { type Lease, leaseChanges, leaseQueries } from '../../api/treasury/assets';
import { useTranslation } from '../../frame/useTranslation';
import { EmptyState } from '../../shared/EmptyState';
import { amountColumn } from '../../shared/figures/amountColumn';
import { MainActions } from '../../shared/MainActions';
import { RowButton } from '../../shared/RowChange';
import { StatusBadge } from '../../shared/StatusBadge';
import { useManageAllowed } from '../../shared/useManageAllowed';
import { useRowChange } from '../../shared/useRowChange';
import { AmortizationDialog } from './AmortizationDialog';
import { LeaseDetail } from './LeaseDetail';
import { NewLease } from './NewLease';

const STATUSES = ['draft', 'active', 'terminated'] as const;

/** Long-term leases, which are recorded as assets and liabilities. */
export default function LeasesPage() {
  const { t } = useTranslation();
  const [status, setStatus] = useState('');
  const leases = useQuery(leaseQueries.list(status));
  const { allowed, noteFailure } = useManageAllowed();
  const viewing = useDialogFor<number>();
  const [isNewOpen, create] = useDisclosure();
  const [isRunOpen, amortization] = useDisclosure();
  const commence = useRowChange(leaseChanges.commenceLease, {
    onDone: () => showSuccessToast(t('leases.notifications.commenced')),
    onFailure: noteFailure,
  });
  const terminate = useRowChange(leaseChanges.terminateLease, {
    onDone: () => showSuccessToast(t('leases.notifications.terminated')),
    onFailure: noteFailure,
  });

  const columns: DataColumn<Lease>[] = [
    {
      head: t('common.field.name'),
      phone: [1, 'start'],
      cell: ({ name }) => (
        <Text fw={600} size="sm">
          <bdi>{name}</bdi>
        </Text>
      ),
    },
    amountColumn(t('leases.monthlyPayment'), leases.data ?? [], ({ monthly_payment }) => monthly_payment, [
      1,
      'end',
    ]),
    {
      head: t('leases.term'),
      phone: [2, 'start', 'named'],
      end: true,
      cell: ({ term_months }) => term_months,
    },
    {
      head: t('common.field.status'),
      phone: [2, 'end'],
      cell: (lease) => <StatusBadge status={lease.status} label={t(`leases.status.${lease.status}`)} />,
    },
    {
      head: t('common.field.actions'),
      phone: [3, 'start'],
      end: true,
      pinned: true,
      cell: (lease) => (
        <Group gap="xs" justify="end">
          <Button size="xs" onClick={() => viewing.open(lease.id)}>
            {t('common.actions.view')}
          </Button>
          {lease.status === 'draft' && (
            <RowButton change={commence} id={lease.id} rowName={lease.name} disabled={!allowed}>
              {t('leases.actions.commence')}
            </RowButton>
          )}
          {lease.status === 'active' && (
            <RowButton
              change={terminate}
              id={lease.id}
              rowName={lease.name}
              disabled={!allowed}
              c="var(--bv-danger)"
            >
              {t('leases.actions.terminate')}
            </RowButton>
          )}
        </Group>
      ),
    },
  ];

  return (
    <Stack>
      <PageHead title={t('leases.page.title')} note={t('leases.page.description')}>
        <Button disabled={!allowed} onClick={amortization.open}>
          {t('leases.buttons.runAmortization')}
        </Button>
        <MainActions>
          <Button variant="filled" disabled={!allowed} onClick={create.open}>
            {t('leases.buttons.create')}
          </Button>
        </MainActions>
      </PageHead>
      <Select
        maw={240}
        label={t('common.field.status')}
        data={[
          { value: '', label: t('common.option.all') },
          ...STATUSES.map((one) => ({ value: one, label: t(`leases.status.${one}`) })),
        ]}
        value={status}
        onChange={(one) => setStatus(one ?? '')}
      />
      <PageCard>
        <Loaded query={leases} failedTitle={t('leases.errorTitle')}>
          {(rows) => (
            <DataTable
              empty={<EmptyState title={t('leases.emptyTitle')}>{t('leases.emptyDescription')}</EmptyState>}
              minWidth={640}
              columns={columns}
              rows={rows}
            />
          )}
        </Loaded>
      </PageCard>
      <NewLease opened={isNewOpen} onClose={create.close} isAllowed={allowed} onFailure={noteFailure} />
      <AmortizationDialog
        opened={isRunOpen}
        onClose={amortization.close}
        isAllowed={allowed}
        onFailure={noteFailure}
      />
      {viewing.opened && <LeaseDetail id={viewing.row} onClose={viewing.onClose} />}
    </Stack>
  );
}
