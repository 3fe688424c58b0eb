import { Modal } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { type StockRow, stockQueries } from '../../../api/stock/inventory';
import { type RowDialogKind, type RowFormProps, rowKey } from '../shared/rowDialog';
import { AdjustForm } from './AdjustForm';
import { ReorderForm } from './ReorderForm';
import { TransferForm } from './TransferForm';

const FORMS = { adjust: AdjustForm, reorder: ReorderForm, transfer: TransferForm };

interface StockRowDialogProps extends Pick<RowFormProps, 'onClose' | 'onOther'> {
  opened: boolean;
  kind: RowDialogKind;
  row: StockRow;
}

/** Counts, moves or watches the goods of one row. Its fields begin anew with each opening. */
export function StockRowDialog({ opened, kind, row, ...ways }: StockRowDialogProps) {
  const { t } = useTranslation();
  const rows = useQuery(stockQueries.levels()).data ?? [];
  const Form = FORMS[kind];
  return (
    <Modal opened={opened} onClose={ways.onClose} size={420} title={t(`inventory.${kind}.title`)}>
      <Form
        // The next row may be opened while the last one's dialog still fades.
        key={rowKey(row)}
        // Others change the stock meanwhile.
        row={rows.find((one) => rowKey(one) === rowKey(row)) ?? row}
        {...ways}
      />
    </Modal>
  );
}
