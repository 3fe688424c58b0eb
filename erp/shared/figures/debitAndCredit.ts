import type { TFunction } from 'i18next';
import type { FigureColumn } from './figureColumn';

/** The two columns of every ledger. */
export const debitAndCredit = <Row extends { debit: string; credit: string }>(
  t: TFunction<'erp'>,
  width: string,
): FigureColumn<Row>[] => [
  { key: 'debit', head: t('common.field.debit'), width, amount: (row) => row.debit, phone: [2, 'start'] },
  { key: 'credit', head: t('common.field.credit'), width, amount: (row) => row.credit, phone: [2, 'start'] },
];
