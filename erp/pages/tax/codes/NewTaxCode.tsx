import { Checkbox, Select, SimpleGrid, TextInput } from '@mantine/core';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { showSuccessToast } from '../../../../common/office/toasts';
import { taxRateFromPercent } from '../../../api/books/rates';
import { TAX_CLASSIFICATIONS, TAX_TYPES, type TaxCode, taxChanges } from '../../../api/treasury/tax';
import { useTranslation } from '../../../frame/useTranslation';
import { DateField } from '../../../shared/DateField';
import { FormDialog } from '../../../shared/FormDialog';
import { AccountSelect } from '../../../shared/pickers/AccountSelect';

const NEW = {
  code: '',
  name: '',
  tax_type: 'vat' as TaxCode['tax_type'],
  /** In percent. */
  rate: '15',
  classification: 'standard' as TaxCode['classification'],
  price_includes_tax: false,
  valid_from: '',
  valid_to: '',
  output_account_id: null as number | null,
  input_account_id: null as number | null,
};

export function NewTaxCode({ opened, onClose }: { opened: boolean; onClose(): void }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: NEW,
    change: taxChanges.createTaxCode,
    input: (_, { code, name, rate, valid_from, valid_to, ...others }) => ({
      ...others,
      code: code.trim(),
      name: name.trim(),
      rate: taxRateFromPercent(rate),
      valid_from: valid_from || null,
      valid_to: valid_to || null,
    }),
    check: ({ code, name, rate }) => ({
      code: code.trim() ? null : t('tax.codes.validation.codeRequired'),
      name: name.trim() ? null : t('tax.codes.validation.nameRequired'),
      rate: /\d/.test(rate) ? null : t('tax.codes.validation.rateRequired'),
    }),
    onSaved() {
      showSuccessToast(t('tax.codes.created'));
      onClose();
    },
  });
  return (
    <FormDialog title={t('tax.codes.newTitle')} opened={opened} onClose={onClose} form={form} isLong>
      <SimpleGrid cols={{ base: 1, xs: 2 }}>
        <TextInput data-autofocus dir="ltr" label={t('common.field.code')} {...form.field('code')} />
        <TextInput label={t('common.field.name')} {...form.field('name')} />
        <Select
          label={t('common.field.type')}
          data={TAX_TYPES.map((type) => ({ value: type, label: t(`tax.codes.taxTypeOptions.${type}`) }))}
          {...form.field('tax_type')}
        />
        <NumberField isPercent required label={t('tax.codes.labels.ratePercent')} {...form.field('rate')} />
        <Select
          label={t('tax.codes.labels.class')}
          data={TAX_CLASSIFICATIONS.map((one) => ({ value: one, label: t(`tax.codes.classOptions.${one}`) }))}
          {...form.field('classification')}
        />
        <Checkbox
          mt={{ xs: 30 }}
          label={t('tax.codes.labels.priceIncludesTax')}
          {...form.field('price_includes_tax')}
        />
        <DateField label={t('tax.codes.labels.validFrom')} {...form.field('valid_from')} />
        <DateField label={t('tax.codes.labels.validTo')} {...form.field('valid_to')} />
        <AccountSelect label={t('tax.codes.labels.outputGl')} {...form.field('output_account_id')} />
        <AccountSelect label={t('tax.codes.labels.inputGl')} {...form.field('input_account_id')} />
      </SimpleGrid>
    </FormDialog>
  );
}
