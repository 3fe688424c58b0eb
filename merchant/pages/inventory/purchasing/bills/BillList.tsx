import { Badge, Button } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useChange } from '../../../../../common/office/calls/useChange';
import { Ltr } from '../../../../../common/office/Ltr';
import { ListMessage } from '../../../../../common/office/table/ListMessage';
import { formatFixed2 } from '../../../../../common/office/values/amounts';
import {
  type BillFilter,
  billChanges,
  purchasingQueries,
  type SupplierBill,
} from '../../../../api/stock/purchasing';
import { useAuthStore } from '../../../../frame/session';
import { RowName } from '../../shared/RowName';
import { StockFailure } from '../../shared/StockFailure';
import classes from '../purchasing.module.css';
import { ShowMore } from '../shared/ShowMore';
import billClasses from './bills.module.css';
import type { MoneyForm } from './MoneyDialog';

interface BillListProps {
  filters: { filter: BillFilter; supplier_id: number | null; offset: number };
  onOffset: (offset: number) => void;
  onOpen: (form: MoneyForm, bill: SupplierBill) => void;
}

const BILL_COLORS = { open: 'blue', partial: 'blue', paid: 'teal', void: 'gray' };

/** Supplier bills. On phones, each row is a block that expands on tap. */
export function BillList({ filters, onOffset, onOpen }: BillListProps) {
  const { t } = useTranslation();
  const canBuy = useAuthStore(({ permissions }) => permissions.has('feature.purchase'));
  const bills = useQuery({ ...purchasingQueries.bills(filters), placeholderData: keepPreviousData });
  const [expandedId, setExpandedId] = useState<number | null>(null);
  const revoke = useChange(billChanges.void);

  const actions = (bill: SupplierBill) => (
    <>
      {bill.status !== 'paid' && (
        <Button size="xs" onClick={() => onOpen('payment', bill)}>
          {t('inventory.bills.pay')}
        </Button>
      )}
      <Button size="xs" variant="subtle" className={classes.plain} onClick={() => onOpen('bill', bill)}>
        {t('common.edit')}
      </Button>
      {Number(bill.paid) === 0 && (
        <Button
          size="xs"
          variant="subtle"
          color="red"
          loading={revoke.pending?.id === bill.id}
          disabled={revoke.isPending}
          onClick={() =>
            window.confirm(t('inventory.bills.confirmVoidBill', { no: bill.bill_no })) &&
            revoke.press({ id: bill.id, bill_no: bill.bill_no })
          }
        >
          {t('inventory.bills.void')}
        </Button>
      )}
    </>
  );

  return (
    <>
      <div data-rows>
        <Loaded query={bills}>
          {(page) => (
            <>
              {page.results.length === 0 ? (
                <ListMessage kind="empty" text={t('inventory.bills.noBills')} />
              ) : (
                // biome-ignore lint/a11y/noNoninteractiveTabindex: without it a table that scrolls can't be scrolled by keyboard
                <div className={billClasses.scroll} tabIndex={0}>
                  <table className={billClasses.table}>
                    <thead>
                      <tr>
                        <th>{t('inventory.bills.billNo')}</th>
                        <th>{t('inventory.purchasing.supplier')}</th>
                        <th>{t('inventory.bills.supplierRef')}</th>
                        <th>{t('inventory.bills.dueDate')}</th>
                        <th className={billClasses.figure}>{t('inventory.bills.amount')}</th>
                        <th className={billClasses.figure}>{t('inventory.bills.paid')}</th>
                        <th className={billClasses.figure}>{t('inventory.bills.outstanding')}</th>
                        <th>{t('inventory.purchasing.status')}</th>
                        {canBuy && <td />}
                      </tr>
                    </thead>
                    <tbody>
                      {page.results.map((bill) => (
                        <tr key={bill.id} data-opened={expandedId === bill.id || undefined}>
                          <BillCells
                            bill={bill}
                            isUnfolded={expandedId === bill.id}
                            onUnfold={() => setExpandedId(expandedId === bill.id ? null : bill.id)}
                          />
                          {canBuy && (
                            <td className={billClasses.actions}>
                              {bill.status !== 'void' && <div>{actions(bill)}</div>}
                            </td>
                          )}
                        </tr>
                      ))}
                    </tbody>
                  </table>
                </div>
              )}
              <ShowMore page={page} offset={filters.offset} onOffset={onOffset} />
            </>
          )}
        </Loaded>
      </div>
      <StockFailure error={revoke.error} />
    </>
  );
}

interface BillCellsProps {
  bill: SupplierBill;
  isUnfolded: boolean;
  onUnfold: () => void;
}

function BillCells({ bill, isUnfolded, onUnfold }: BillCellsProps) {
  const { t } = useTranslation();
  return (
    <>
      <td className={billClasses.number}>
        <Ltr>{bill.bill_no}</Ltr>
        {bill.po_no && (
          <small>
            <Ltr>{bill.po_no}</Ltr>
          </small>
        )}
      </td>
      <td className={billClasses.supplier}>
        <RowName name={bill.supplier_name} isUnfolded={isUnfolded} onUnfold={onUnfold} />
      </td>
      <td data-label={t('inventory.bills.supplierRef')}>
        <bdi>{bill.supplier_ref ?? '—'}</bdi>
      </td>
      <td className={billClasses.due}>
        <Ltr>{bill.due_date ?? '—'}</Ltr>
        {bill.overdue && (
          <Badge color="red" miw="max-content">
            <bdi>{t('inventory.bills.overdueDays', { count: bill.days_overdue })}</bdi>
          </Badge>
        )}
      </td>
      <td className={billClasses.figure} data-label={t('inventory.bills.amount')}>
        <Ltr>{formatFixed2(bill.amount)}</Ltr>
      </td>
      <td className={billClasses.figure} data-label={t('inventory.bills.paid')}>
        <Ltr>{formatFixed2(bill.paid)}</Ltr>
      </td>
      <td className={`${billClasses.figure} ${billClasses.owed}`}>
        <Ltr>{formatFixed2(bill.outstanding)}</Ltr>
      </td>
      <td className={billClasses.status}>
        <Badge color={BILL_COLORS[bill.status]} miw="max-content">
          {t(`inventory.bills.statusLabel.${bill.status}`)}
        </Badge>
      </td>
    </>
  );
}
