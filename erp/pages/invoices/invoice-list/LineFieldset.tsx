import { SimpleGrid, Textarea, TextInput } from '@mantine/core';
import type { RecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { useTranslation } from '../../../frame/useTranslation';
import type { NEW_LINE } from '../../../shared/documentLine';
import { TaxCodeSelect } from '../../../shared/pickers/TaxCodeSelect';

/** Accepts the form of any document that includes these fields. */
export function LineFieldset<Values extends typeof NEW_LINE>({ form }: { form: RecordForm<Values> }) {
  const { t } = useTranslation();
  const { field } = form as unknown as RecordForm<typeof NEW_LINE>;
  return (
    <>
      <TextInput label={t('common.field.description')} {...field('description')} />
      <SimpleGrid cols={{ base: 2, sm: 3 }}>
        <NumberField decimals={3} label={t('common.field.quantity')} placeholder="1" {...field('qty')} />
        <NumberField label={t('ar.invoicesTab.modal.unitPrice')} required {...field('unit_price')} />
        <TaxCodeSelect label={t('ar.invoicesTab.modal.taxCode')} {...field('tax_code_id')} />
      </SimpleGrid>
      <Textarea label={t('ar.memo')} autosize minRows={2} {...field('memo')} />
    </>
  );
}
