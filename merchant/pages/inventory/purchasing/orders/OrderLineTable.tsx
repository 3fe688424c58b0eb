import { useQuery } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { stockQueries } from '../../../../api/stock/inventory';
import type { PurchaseOrderLine } from '../../../../api/stock/purchasing';
import { ExactFigure } from '../../../../shared/catalogue/ExactFigure';
import { ItemCell } from '../../shared/ItemCell';
import { itemCode } from '../../shared/itemCode';
import classes from './orders.module.css';

interface OrderLineTableProps {
  lines: readonly PurchaseOrderLine[];
  /** Renders the inputs for receiving a line. */
  receiptFields?: (line: PurchaseOrderLine) => ReactNode;
}

/** Ordered and outstanding quantities. On phones, each line is a block. */
export function OrderLineTable({ lines, receiptFields }: OrderLineTableProps) {
  const { t } = useTranslation();
  // The lines contain no product names, so they are taken from the stock levels.
  const levels = useQuery(stockQueries.levels()).data;
  function namesOf({ product_id }: PurchaseOrderLine) {
    const row = levels?.find((one) => one.product_id === product_id);
    return { nameBn: row?.product_name_bn, nameEn: row?.product_name_en };
  }
  const headings = {
    unit_cost: t('inventory.purchasing.unitCost'),
    qty_ordered: t('inventory.purchasing.ordered'),
    qty_received: t('inventory.purchasing.received'),
    qty_remaining: t('inventory.purchasing.remaining'),
  };
  const figures = Object.entries(headings) as [keyof typeof headings, string][];
  return (
    <table className={classes.lines} data-arriving={receiptFields ? true : undefined}>
      <thead>
        <tr>
          <th className={classes.sku}>{t('inventory.sku')}</th>
          {figures.map(([name, head]) => (
            <th key={name}>{head}</th>
          ))}
          {receiptFields && (
            <th>
              {t('inventory.purchasing.actualCost')} / {t('inventory.purchasing.receiveNow')}
            </th>
          )}
        </tr>
      </thead>
      <tbody>
        {lines.map((line) => (
          <tr key={line.id} data-done={Number(line.qty_remaining) <= 0 || undefined}>
            <td className={classes.sku}>
              <ItemCell code={itemCode(line)} {...namesOf(line)} />
            </td>
            {figures.map(([name, head]) => (
              <td key={name} data-label={head}>
                <ExactFigure value={line[name]} strong={name === 'qty_remaining'} />
              </td>
            ))}
            {receiptFields && (
              <td className={classes.arrival}>
                <div>{receiptFields(line)}</div>
              </td>
            )}
          </tr>
        ))}
      </tbody>
    </table>
  );
}
