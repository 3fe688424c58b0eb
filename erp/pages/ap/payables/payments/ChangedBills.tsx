import { Alert, Button } from '@mantine/core';
import type { ChangedBill } from '../../../../api/purchases/paidMeanwhile';
import { useTranslation } from '../../../../frame/useTranslation';
import { formatDecimal } from '../../../../shared/amounts';
import { billName } from '../../shared/billLabels';
import type { BillSelection } from './selection';

interface ChangedBillsProps {
  changed: readonly ChangedBill[];
  ticks: BillSelection;
  onSelect(change: (ticks: BillSelection) => BillSelection): void;
}

/** Lists the selected bills that another user has paid, or is about to pay, in the meantime. */
export function ChangedBills({ changed, ticks, onSelect }: ChangedBillsProps) {
  const { t } = useTranslation();
  const stillTicked = changed.filter(({ bill_id }) => ticks.has(bill_id));
  if (stillTicked.length === 0) return null;

  function untick() {
    const ids = new Set(stillTicked.map(({ bill_id }) => bill_id));
    onSelect((ticks) => new Map([...ticks].filter(([id]) => !ids.has(id))));
  }

  return (
    <Alert color="red" role="alert" title={t('ap.payments.billsChanged')}>
      {stillTicked.map(({ bill_id, due, run_id }) => {
        const bill = billName({ id: bill_id, doc_no: ticks.get(bill_id)?.bill.doc_no ?? null });
        return (
          <div key={bill_id}>
            {run_id !== null
              ? t('ap.payments.billInRun', { bill, run: run_id })
              : due === null
                ? t('ap.payments.billGone', { bill })
                : t('ap.payments.billDue', { bill, amount: formatDecimal(due) })}
          </div>
        );
      })}
      <Button mt="sm" onClick={untick}>
        {t('ap.payments.untickChanged')}
      </Button>
    </Alert>
  );
}
