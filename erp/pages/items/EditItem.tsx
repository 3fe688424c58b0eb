import { Switch, Text } from '@mantine/core';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../common/office/toasts';
import { type Item, itemChanges } from '../../api/books/items';
import { useTranslation } from '../../frame/useTranslation';
import { formatDecimal } from '../../shared/amounts';
import { FormDialog } from '../../shared/FormDialog';
import { ItemFieldset, itemFields } from './ItemFieldset';

interface EditItemProps {
  item: Item;
  opened: boolean;
  onClose(): void;
  onFailure(error: unknown): void;
}

export function EditItem({ item, opened, onClose, onFailure }: EditItemProps) {
  const { t } = useTranslation();
  const { id, name, unit, low_stock_qty, is_inventoriable, active } = item;
  const record = {
    name,
    unit,
    low_stock_qty: low_stock_qty === null ? '' : formatDecimal(low_stock_qty),
    is_inventoriable,
    active,
  };
  const fieldsOf = (values: typeof record) => ({ ...itemFields(values), active: values.active });
  const form = useRecordForm({
    record,
    change: itemChanges.updateItem,
    input: (_, values) => ({ id, opened: fieldsOf(record), edited: fieldsOf(values) }),
    onSaved() {
      showSuccessToast(t('coa.items.updated'));
      onClose();
    },
    onFailure,
  });
  return (
    <FormDialog title={t('coa.items.editTitle')} opened={opened} onClose={onClose} form={form}>
      <ItemFieldset form={form}>
        <Switch label={t('common.option.active')} {...form.field('active')} />
        <Text size="xs" c="dimmed">
          {t('coa.items.deactivateHint')}
        </Text>
      </ItemFieldset>
    </FormDialog>
  );
}
