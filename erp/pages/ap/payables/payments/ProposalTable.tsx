import { Anchor, Button, Center, Checkbox, Group, Text } from '@mantine/core';
import { useCallbackRef } from '@mantine/hooks';
import { memo, useState } from 'react';
import { Link } from 'react-router';
import { NumberField } from '../../../../../common/office/NumberField';
import { useToday } from '../../../../../common/values/useToday';
import type { ProposalBill } from '../../../../api/purchases/paymentRuns';
import { useTranslation } from '../../../../frame/useTranslation';
import { Code } from '../../../../shared/Code';
import { maxDecimals } from '../../../../shared/figures/decimals';
import { MoneyText } from '../../../../shared/MoneyText';
import { StatusBadge } from '../../../../shared/StatusBadge';
import { billName } from '../../shared/billLabels';
import classes from './ProposalTable.module.css';
import { type BillSelection, selectWholeBill } from './selection';

interface ProposalTableProps {
  bills: readonly ProposalBill[];
  /** Runs that are waiting for approval, by the ids of their bills. */
  waiting: ReadonlyMap<number, number>;
  ticks: BillSelection;
  onSelect(change: (ticks: BillSelection) => BillSelection): void;
}

const STEP = 50;

export function ProposalTable({ bills, waiting, ticks, onSelect }: ProposalTableProps) {
  const { t } = useTranslation();
  const [shown, setShown] = useState(STEP);
  const decimals = maxDecimals(bills, ({ amount_due }) => amount_due);
  const today = useToday();

  const tick = useCallbackRef((bill: ProposalBill, isTicked: boolean) =>
    onSelect((current) => {
      const next = new Map(current);
      if (isTicked) next.set(bill.bill_id, selectWholeBill(bill));
      else next.delete(bill.bill_id);
      return next;
    }),
  );
  // Stores the current bill too: editing the amount confirms what is due now.
  const type = useCallbackRef((bill: ProposalBill, amount: string) =>
    onSelect((current) =>
      current.has(bill.bill_id) ? new Map(current).set(bill.bill_id, { bill, amount }) : current,
    ),
  );

  return (
    <>
      <table className={classes.table}>
        <thead>
          <tr>
            <td className={classes.tick} />
            <th>{t('common.field.bill')}</th>
            <th>{t('common.field.vendor')}</th>
            <th>{t('ap.table.dueDate')}</th>
            <th className={classes.due}>{t('ap.table.dueAmount')}</th>
            <th className={classes.pay}>{t('common.field.payment')}</th>
          </tr>
        </thead>
        <tbody>
          {bills.slice(0, shown).map((bill) => (
            <Row
              key={bill.bill_id}
              bill={bill}
              amount={ticks.get(bill.bill_id)?.amount}
              runId={waiting.get(bill.bill_id)}
              isLate={bill.due_date !== null && bill.due_date < today}
              decimals={decimals}
              onTick={tick}
              onType={type}
            />
          ))}
        </tbody>
      </table>
      {shown < bills.length && (
        <Center p="sm">
          <Button onClick={() => setShown(shown + STEP)}>{t('ap.payments.showMore')}</Button>
        </Center>
      )}
    </>
  );
}

interface RowProps {
  bill: ProposalBill;
  /** Undefined while the bill isn't selected. */
  amount: string | undefined;
  runId: number | undefined;
  isLate: boolean;
  decimals: number;
  onTick(bill: ProposalBill, isTicked: boolean): void;
  onType(bill: ProposalBill, amount: string): void;
}

const Row = memo(function Row({ bill, amount, runId, isLate, decimals, onTick, onType }: RowProps) {
  const { t } = useTranslation();
  const { bill_id, party_name, due_date, amount_due } = bill;
  const name = billName({ id: bill_id, doc_no: bill.doc_no });
  const isTicked = amount !== undefined;
  return (
    <tr className={classes.row} data-ticked={isTicked || undefined}>
      <td className={classes.tick}>
        <Checkbox
          aria-label={`${name} ${party_name}`}
          checked={isTicked}
          onChange={(event) => onTick(bill, event.currentTarget.checked)}
        />
      </td>
      <td className={classes.code}>
        <Group gap={8}>
          {/* In a new tab, as the selection would be lost. */}
          <Anchor component={Link} to={`/ap/bills/${bill_id}`} target="_blank">
            <Code>{name}</Code>
          </Anchor>
          {runId !== undefined && (
            <StatusBadge status="pending" label={t('ap.payments.runWithId', { id: runId })} />
          )}
        </Group>
      </td>
      <td className={classes.name}>
        <Text fw={600} dir="auto">
          {party_name}
        </Text>
      </td>
      <td className={isLate ? `${classes.day} ${classes.late}` : classes.day}>
        {due_date ? <Code>{due_date}</Code> : '—'}
      </td>
      <td className={classes.due}>
        <MoneyText value={amount_due} decimals={decimals} />
      </td>
      <td className={classes.pay}>
        <NumberField
          aria-label={`${t('common.field.payment')}: ${name}`}
          placeholder=""
          disabled={!isTicked}
          value={amount ?? ''}
          onChange={(typed) => onType(bill, typed)}
        />
      </td>
    </tr>
  );
});
