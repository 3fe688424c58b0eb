import { Badge, Box, Button, Select } from '@mantine/core';
import type { UseQueryResult } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { Loaded } from '../../../common/office/calls/Loaded';
import { useChange } from '../../../common/office/calls/useChange';
import { Ltr } from '../../../common/office/Ltr';
import { PageCard } from '../../../common/office/PageCard';
import {
  COMMISSION_STATUS_COLORS,
  COMMISSION_STATUS_LABEL_KEYS,
  COMMISSION_STATUSES,
  type CommissionStatus,
} from '../../api/staff/commissions';
import {
  COMMISSION_TYPE_COLORS,
  COMMISSION_TYPE_LABEL_KEYS,
  type ConversionCommissionRow,
  conversionChanges,
} from '../../api/staff/conversions';
import { useAuthStore } from '../../frame/session';
import { Figure } from '../../shared/analytics/Figure';
import { useEmployees } from '../../shared/commissions/useEmployees';
import { FieldRow } from '../../shared/FieldRow';
import { LongTable } from '../../shared/table/LongTable';

interface RowFilter {
  status: string | null;
  type: string | null;
}

interface CommissionRowsProps {
  rows: UseQueryResult<{ results: ConversionCommissionRow[] }>;
  filter: RowFilter;
  onFilter(filter: RowFilter): void;
}

/** Commissions that were adjusted for a return need to be approved again. */
const NEXT: Partial<Record<CommissionStatus, 'approved' | 'paid'>> = {
  provisional: 'approved',
  adjusted_for_return: 'approved',
  approved: 'paid',
};

export function CommissionRows({ rows, filter, onFilter }: CommissionRowsProps) {
  const { t } = useTranslation();
  const { nameOf } = useEmployees();
  const canManage = useAuthStore((state) =>
    state.permissions.has('action.order.manage_incomplete_conversion_commissions'),
  );
  const step = useChange(conversionChanges.setStatus, {
    // With a filter, the row disappears from the list when its status changes.
    isDone: ({ id, status }) => rows.data?.results.every((row) => row.id !== id || row.status === status),
  });
  return (
    <PageCard title={t('incompleteConversion.rowsTitle')}>
      <Box mb="md">
        <FieldRow>
          <Select
            clearable
            aria-label={t('common.status')}
            placeholder={t('common.status')}
            data={COMMISSION_STATUSES.map((value) => ({
              value,
              label: t(COMMISSION_STATUS_LABEL_KEYS[value]),
            }))}
            value={filter.status}
            onChange={(status) => onFilter({ ...filter, status })}
          />
          <Select
            clearable
            aria-label={t('incompleteConversion.type')}
            placeholder={t('incompleteConversion.type')}
            data={(['incomplete_conversion', 'tellysales'] as const).map((value) => ({
              value,
              label: t(COMMISSION_TYPE_LABEL_KEYS[value]),
            }))}
            value={filter.type}
            onChange={(type) => onFilter({ ...filter, type })}
          />
        </FieldRow>
      </Box>
      <Loaded query={rows}>
        {({ results }) => (
          <LongTable
            minWidth={980}
            rows={results}
            empty={t('incompleteConversion.rowsEmpty')}
            columns={[
              {
                head: t('incompleteConversion.order'),
                phone: [1, 'start'],
                cell: ({ order_id }) => <Ltr>#{order_id}</Ltr>,
              },
              {
                head: t('incompleteConversion.employee'),
                phone: [2, 'start'],
                cell: ({ employee_user_id }) => <bdi>{nameOf(employee_user_id, t('common.default'))}</bdi>,
              },
              {
                head: t('incompleteConversion.type'),
                phone: [2, 'end'],
                cell: ({ commission_type: type }) => (
                  <Badge color={COMMISSION_TYPE_COLORS[type] ?? 'gray'}>
                    {COMMISSION_TYPE_LABEL_KEYS[type] ? t(COMMISSION_TYPE_LABEL_KEYS[type]) : type}
                  </Badge>
                ),
              },
              {
                head: t('crossSell.commissionGross'),
                phone: [3, 'start', 'named'],
                end: true,
                cell: ({ gross_commission }) => <Figure value={gross_commission} />,
              },
              {
                head: t('crossSell.commissionDeliveryDeduction'),
                phone: [3, 'next', 'named'],
                end: true,
                cell: ({ delivery_deduction }) => <Figure value={delivery_deduction} />,
              },
              {
                head: t('crossSell.commissionNet'),
                phone: [1, 'end'],
                end: true,
                cell: ({ net_commission }) => <Figure strong value={net_commission} />,
              },
              {
                head: t('common.status'),
                phone: [4, 'start'],
                cell: ({ status }) => (
                  <Badge color={COMMISSION_STATUS_COLORS[status] ?? 'gray'}>
                    {COMMISSION_STATUS_LABEL_KEYS[status] ? t(COMMISSION_STATUS_LABEL_KEYS[status]) : status}
                  </Badge>
                ),
              },
              {
                head: '',
                pinned: true,
                phone: [4, 'end'],
                end: true,
                cell: ({ id, status }) => {
                  const next = NEXT[status];
                  if (!next || !canManage) return null;
                  return (
                    <Button
                      size="compact-sm"
                      variant="light"
                      color="teal"
                      loading={step.isPending || step.shown?.id === id}
                      // Remounts the button for each step, so that a double click can't trigger the next one.
                      key={next}
                      onClick={() => step.press({ id, status: next })}
                    >
                      {t(
                        next === 'approved' ? 'crossSell.approveCommission' : 'crossSell.markCommissionPaid',
                      )}
                    </Button>
                  );
                },
              },
            ]}
          />
        )}
      </Loaded>
      <FailureAlert error={step.error} />
    </PageCard>
  );
}
