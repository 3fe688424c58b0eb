import { Badge, Button, Table } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useChange } from '../../../common/office/calls/useChange';
import { Ltr } from '../../../common/office/Ltr';
import { showErrorToast, showSuccessToast } from '../../../common/office/toasts';
import { type FiscalPeriod, type PeriodStatus, periodChanges, periodQueries } from '../../api/books/periods';
import { useTranslation } from '../../frame/useTranslation';
import { refusalText } from '../../shared/refusalText';
import classes from './YearPeriods.module.css';

const HEADS = [
  'fiscal.period.no',
  'common.field.startDate',
  'common.field.endDate',
  'common.field.status',
  'common.field.actions',
] as const;

const STATUS_COLORS: Partial<Record<PeriodStatus, string>> = {
  open: 'green',
  soft_closed: 'yellow',
  closed: 'red',
};

interface YearPeriodsProps {
  periods: readonly FiscalPeriod[];
  onReopen(period: FiscalPeriod): void;
}

export function YearPeriods({ periods, onReopen }: YearPeriodsProps) {
  const { t } = useTranslation();
  const mayClose = useQuery(periodQueries.mayManageClose()).data ?? false;
  const mayReopen = useQuery(periodQueries.mayReopen()).data ?? false;
  return (
    <Table className={classes.periods}>
      <Table.Thead>
        <Table.Tr c="dimmed" fz="xs">
          {HEADS.map((head) => (
            <Table.Th key={head} fw={500}>
              {t(head)}
            </Table.Th>
          ))}
        </Table.Tr>
      </Table.Thead>
      <Table.Tbody>
        {periods.map((period) => (
          <Table.Tr key={period.id}>
            <Table.Td>
              <Ltr>#{period.period_no}</Ltr>
            </Table.Td>
            <Table.Td>
              <Ltr>{period.starts_on}</Ltr>
            </Table.Td>
            <Table.Td>
              <Ltr>{period.ends_on}</Ltr>
            </Table.Td>
            <Table.Td>
              <Badge color={STATUS_COLORS[period.status] ?? 'gray'}>{period.status}</Badge>
            </Table.Td>
            <Table.Td>
              <PeriodAction
                period={period}
                mayClose={mayClose}
                mayReopen={mayReopen}
                onReopen={() => onReopen(period)}
              />
            </Table.Td>
          </Table.Tr>
        ))}
      </Table.Tbody>
    </Table>
  );
}

interface PeriodActionProps {
  period: FiscalPeriod;
  mayClose: boolean;
  mayReopen: boolean;
  onReopen(): void;
}

/** Each period has its own pending state, so that the others can be closed meanwhile. */
function PeriodAction({ period, mayClose, mayReopen, onReopen }: PeriodActionProps) {
  const { t } = useTranslation();
  const close = useChange(periodChanges.closeFiscalPeriod, {
    onDone: ({ period_no: no, status }) => showSuccessToast(t('fiscal.notifications.closed', { no, status })),
    onFailure: (error) => showErrorToast(refusalText(error, t('fiscal.errors.noPermission'))),
  });
  if (period.status === 'open') {
    return mayClose ? (
      <Button
        size="xs"
        aria-label={`${t('fiscal.period.close')} #${period.period_no}`}
        loading={close.isPending}
        onClick={() => close.press({ id: period.id })}
      >
        {t('fiscal.period.close')}
      </Button>
    ) : null;
  }
  return mayReopen ? (
    <Button size="xs" aria-label={`${t('fiscal.period.reopen')} #${period.period_no}`} onClick={onReopen}>
      {t('fiscal.period.reopen')}
    </Button>
  ) : null;
}
