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

/**
 * Dialog to adjust or transfer the stock of a row, or to set its reorder point. The form is reset each time it opens.
 */
export function StockRowDialog({ opened, kind, row, ...handlers }: StockRowDialogProps) {
  const { t } = useTranslation();
  const rows = useQuery(stockQueries.levels()).data ?? [];
  const Form = FORMS[kind];
  return (
    <Modal opened={opened} onClose={handlers.onClose} size={420} title={t(`inventory.${kind}.title`)}>
      <Form
        // Another row may be opened while the dialog is still closing.
        key={rowKey(row)}
        // The latest data of the row, as the stock may change while the dialog is open.
        row={rows.find((one) => rowKey(one) === rowKey(row)) ?? row}
        {...handlers}
      />
    </Modal>
  );
}
