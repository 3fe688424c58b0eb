import { Checkbox, SimpleGrid, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { SearchSelect } from '../../../../../common/office/choices/SearchSelect';
import { getChoices } from '../../../../../common/office/form/getChoices';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../../common/office/NumberField';
import { useToday } from '../../../../../common/values/useToday';
import { chartQueries, preferredName } from '../../../../api/books/chart';
import { purchaseOrderChanges } from '../../../../api/purchases/purchaseOrders';
import { useTranslation } from '../../../../frame/useTranslation';
import { isValidAmount } from '../../../../shared/amounts';
import { DateField } from '../../../../shared/DateField';
import { lineOf, NEW_LINE } from '../../../../shared/documentLine';
import { FormDialog } from '../../../../shared/FormDialog';
import { VendorSelect } from '../VendorSelect';

interface NewOrderProps {
  opened: boolean;
  onClose(): void;
  onCreated(order: Awaited<ReturnType<typeof purchaseOrderChanges.createPurchaseOrder.run>>['answer']): void;
}

export function NewOrder({ opened, onClose, onCreated }: NewOrderProps) {
  const { t } = useTranslation();
  const categories = getChoices(useQuery({ ...chartQueries.categories(), enabled: opened }));
  const form = useRecordForm({
    record: {
      party_id: null as number | null,
      po_date: useToday(),
      category: null as string | null,
      description: '',
      unit_price: '',
      confirm: false,
    },
    change: purchaseOrderChanges.createPurchaseOrder,
    input: (_, { party_id, po_date, category, description, unit_price, confirm }) => ({
      party_id: party_id as number,
      po_date,
      expense_category_code: category,
      confirm,
      lines: [lineOf({ ...NEW_LINE, description: description.trim() || 'PO line', unit_price })],
    }),
    check: ({ party_id, po_date, unit_price }) => ({
      party_id: party_id === null ? t('ap.purchaseOrders.validation.vendorRequired') : null,
      po_date: po_date ? null : t('ap.purchaseOrders.validation.dateRequired'),
      unit_price:
        (!unit_price.trim() && t('ap.purchaseOrders.validation.priceRequired')) ||
        (isValidAmount(unit_price) ? null : t('ap.purchaseOrders.validation.amountInvalid')),
    }),
    onSaved(order) {
      onClose();
      onCreated(order);
    },
  });
  const { field } = form;
  return (
    <FormDialog
      title={t('ap.purchaseOrders.newTitle')}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('common.actions.create')}
      isLong
    >
      <SimpleGrid cols={{ base: 1, sm: 2 }} spacing="sm">
        <VendorSelect label={t('common.field.vendor')} data-autofocus {...field('party_id')} />
        <DateField label={t('common.field.date')} required {...field('po_date')} />
      </SimpleGrid>
      <SearchSelect
        label={t('ap.purchaseOrders.categoryLabel')}
        clearable
        data={categories.all
          .filter(({ active, kind }) => active && kind === 'expense')
          .map((category) => ({
            value: category.name,
            label: preferredName(category),
            otherName: category.name,
          }))}
        value={form.values.category}
        onChange={(category) => form.set({ category })}
        {...categories.field}
      />
      <SimpleGrid cols={{ base: 1, sm: 2 }} spacing="sm">
        <TextInput label={t('common.field.description')} dir="auto" {...field('description')} />
        <NumberField label={t('ap.purchaseOrders.priceLabel')} required {...field('unit_price')} />
      </SimpleGrid>
      <Checkbox label={t('ap.purchaseOrders.confirmImmediately')} {...field('confirm')} />
    </FormDialog>
  );
}
