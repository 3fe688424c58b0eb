import { UnstyledButton } from '@mantine/core';
import { Ltr } from '../../../../common/office/Ltr';
import { formatLocalDate } from '../../../../common/office/values/dates';
import type { FiscalPeriod } from '../../../api/periods';
import { t } from '../../../frame/useTranslation';
import { StatusBadge } from '../../../shared/StatusBadge';
import { monthsToClose } from './closeRules';
import classes from './MonthChoice.module.css';

export const periodName = ({ period_no, starts_on, ends_on, status }: FiscalPeriod) =>
  t('close.checklist.periodOption', { no: period_no, start: starts_on, end: ends_on, status });

interface MonthChoiceProps {
  periods: readonly FiscalPeriod[];
  onChoose(id: number): void;
}

/** The months that one comes for, laid out while none is chosen; the field above them offers all. */
export function MonthChoice({ periods, onChoose }: MonthChoiceProps) {
  const months = monthsToClose(periods, formatLocalDate(new Date()));
  return (
    <div className={classes.months}>
      {months.map((period, place) => (
        <UnstyledButton
          key={period.id}
          className={classes.month}
          data-next={place === 0 || undefined}
          aria-label={periodName(period)}
          onClick={() => onChoose(period.id)}
        >
          <span className={classes.no}>{period.period_no}</span>
          <Ltr>{`${period.starts_on} → ${period.ends_on}`}</Ltr>
          <StatusBadge status={period.status} />
        </UnstyledButton>
      ))}
    </div>
  );
}
