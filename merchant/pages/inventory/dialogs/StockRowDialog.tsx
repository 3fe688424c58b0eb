import { Modal } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { StockRow } from '../../../api/stock/inventory';
import type { RowDialogKind } from '../shared/rowDialog';
import { AdjustForm } from './AdjustForm';
import { ReorderForm } from './ReorderForm';
import { TransferForm } from './TransferForm';

const FORMS = { adjust: AdjustForm, reorder: ReorderForm, transfer: TransferForm };

interface StockRowDialogProps {
  opened: boolean;
  /** The last one stays while the dialog fades. */
  about: { kind: RowDialogKind; row: StockRow } | null;
  onClose: () => void;
}

/** Counts, moves or watches the goods of one row. Its fields begin anew with each opening. */
export function StockRowDialog({ opened, about, onClose }: StockRowDialogProps) {
  const { t } = useTranslation();
  if (!about) return null;
  const { kind, row } = about;
  const Form = FORMS[kind];
  return (
    <Modal opened={opened} onClose={onClose} size={420} title={t(`inventory.${kind}.title`)}>
      <Form row={row} onClose={onClose} />
    </Modal>
  );
}
