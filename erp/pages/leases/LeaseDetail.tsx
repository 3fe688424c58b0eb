import { Alert, Modal, SimpleGrid, Stack, Tabs, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { ApiError } from '../../../common/office/calls/ApiError';
import { Loaded } from '../../../common/office/calls/Loaded';
import { Ltr } from '../../../common/office/Ltr';
import { type DataColumn, DataTable } from '../../../common/office/table/DataTable';
import { useScreenUpTo } from '../../../common/office/useScreenUpTo';
import { type Lease, type LeaseLine, leaseQueries } from '../../api/treasury/assets';
import { useTranslation } from '../../frame/useTranslation';
import { addAmounts, formatPercent, subtractAmounts } from '../../shared/amounts';
import { Figure } from '../../shared/Figure';
import { amountColumn } from '../../shared/figures/amountColumn';
import { MoneyText } from '../../shared/MoneyText';
import { StatusBadge } from '../../shared/StatusBadge';

export function LeaseDetail({ id, onClose }: { id: number; onClose(): void }) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  const lease = useQuery(leaseQueries.detail(id));
  const isNotFound = lease.error instanceof ApiError && lease.error.status === 404;
  return (
    <Modal opened onClose={onClose} title={t('leases.modal.detailTitle')} size={920} fullScreen={isPhone}>
      {isNotFound ? (
        <Alert color="blue" title={t('leases.errorTitle')}>
          {t('leases.notFoundInCompany')}
        </Alert>
      ) : (
        <Loaded query={lease} failedTitle={t('leases.errorTitle')}>
          {(loaded) => (
            <Tabs defaultValue="summary">
              <Tabs.List mb="md">
                <Tabs.Tab value="summary">{t('leases.tabs.summary')}</Tabs.Tab>
                <Tabs.Tab value="schedule">{t('leases.tabs.schedule')}</Tabs.Tab>
              </Tabs.List>
              <Tabs.Panel value="summary">
                <Summary lease={loaded} />
              </Tabs.Panel>
              <Tabs.Panel value="schedule">
                <Schedule lines={loaded.schedule} />
              </Tabs.Panel>
            </Tabs>
          )}
        </Loaded>
      )}
    </Modal>
  );
}

function Summary({ lease }: { lease: Lease }) {
  const { t } = useTranslation();
  return (
    <Stack gap="lg">
      <SimpleGrid cols={{ base: 2, xs: 3 }}>
        <Fact label={t('common.field.name')}>
          <bdi>{lease.name}</bdi>
        </Fact>
        <Fact label={t('common.field.status')}>
          <StatusBadge status={lease.status} label={t(`leases.status.${lease.status}`)} />
        </Fact>
        <Fact label={t('leases.monthlyPayment')}>
          <MoneyText value={lease.monthly_payment} />
        </Fact>
        <Fact label={t('leases.term')}>{lease.term_months}</Fact>
        <Fact label={t('leases.annualRate')}>
          <Ltr>{formatPercent(lease.annual_discount_rate)}</Ltr>
        </Fact>
        <Fact label={t('common.field.startDate')}>
          <Ltr>{lease.start_on}</Ltr>
        </Fact>
        {lease.end_on && (
          <Fact label={t('common.field.endDate')}>
            <Ltr>{lease.end_on}</Ltr>
          </Fact>
        )}
      </SimpleGrid>
      <SimpleGrid cols={{ base: 2, xs: 4 }}>
        <Figure label={t('leases.rouCost')} value={lease.rou_cost} />
        <Figure label={t('leases.accumAmort')} value={lease.accum_amortization} />
        <Figure label={t('leases.nbv')} value={subtractAmounts(lease.rou_cost, lease.accum_amortization)} />
        <Figure label={t('leases.liability')} value={lease.liability_balance} />
      </SimpleGrid>
    </Stack>
  );
}

const Fact = ({ label, children }: { label: string; children: ReactNode }) => (
  <div>
    <Text size="xs" c="dimmed">
      {label}
    </Text>
    <Text component="div" size="sm" fw={600}>
      {children}
    </Text>
  </div>
);

function Schedule({ lines }: { lines: readonly LeaseLine[] }) {
  const { t } = useTranslation();
  const amount = (head: string, value: (line: LeaseLine) => string, phone?: DataColumn<LeaseLine>['phone']) =>
    amountColumn(head, lines, value, phone);
  return (
    <DataTable
      dense
      minWidth={820}
      rows={lines}
      columns={[
        { head: t('leases.seq'), phone: [1, 'start', 'named'], cell: ({ seq }) => seq },
        amount(t('leases.openingLiability'), (line) => addAmounts(line.principal, line.liability_end)),
        amount(t('leases.payment'), ({ payment }) => payment, [1, 'end']),
        amount(t('leases.interest'), ({ interest }) => interest, [2, 'start', 'named']),
        amount(t('leases.principal'), ({ principal }) => principal, [2, 'end', 'named']),
        amount(t('leases.rouAmort'), ({ rou_amort }) => rou_amort, [4, 'start', 'named']),
        amount(t('leases.closingLiability'), ({ liability_end }) => liability_end, [3, 'start', 'named']),
        {
          head: t('common.field.status'),
          phone: [3, 'end'],
          cell: ({ status }) => (
            <StatusBadge status={status} label={t(`leases.status.${status as 'open'}`)} />
          ),
        },
      ]}
    />
  );
}
