import { Select, SimpleGrid, Textarea, TextInput } from '@mantine/core';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { showSuccessToast } from '../../../../common/office/toasts';
import { useToday } from '../../../../common/values/useToday';
import { taxRateFromPercent } from '../../../api/books/rates';
import { taxChanges, type WithholdingCertificate } from '../../../api/treasury/tax';
import { useTranslation } from '../../../frame/useTranslation';
import { isValidAmount, normalizeAmount } from '../../../shared/amounts';
import { DateField } from '../../../shared/DateField';
import { FormDialog } from '../../../shared/FormDialog';
import { PartySelect } from '../../../shared/pickers/PartySelect';
import { TaxCodeSelect } from '../../../shared/pickers/TaxCodeSelect';

const START = {
  cert_type: 'vds' as WithholdingCertificate['cert_type'],
  cert_no: '',
  party_id: null as number | null,
  tax_code_id: null as number | null,
  base_amount: '',
  /** In percent. */
  rate: '',
  source_type: 'vendor_bill',
  source_id: '',
  memo: '',
};

export function NewCertificate({ opened, onClose }: { opened: boolean; onClose(): void }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { ...START, cert_date: useToday() },
    change: taxChanges.createWithholdingCertificate,
    input: (_, values) => ({
      ...values,
      cert_no: values.cert_no.trim(),
      party_id: Number(values.party_id),
      base_amount: normalizeAmount(values.base_amount),
      rate: values.rate ? taxRateFromPercent(values.rate) : null,
      source_type: values.source_type.trim(),
      source_id: Number(values.source_id),
    }),
    check: ({ cert_no, party_id, base_amount, source_id }) => ({
      cert_no: cert_no.trim() ? null : t('tax.wht.validation.certNoRequired'),
      party_id: party_id === null ? t('tax.wht.validation.partyRequired') : null,
      base_amount: isValidAmount(base_amount) ? null : t('tax.wht.validation.amountInvalid'),
      source_id: source_id ? null : t('tax.wht.validation.sourceIdRequired'),
    }),
    onSaved() {
      showSuccessToast(t('tax.wht.created'));
      onClose();
    },
  });
  return (
    <FormDialog title={t('tax.wht.newTitle')} opened={opened} onClose={onClose} form={form} isLong>
      <SimpleGrid cols={{ base: 1, xs: 2 }}>
        <Select
          label={t('common.field.type')}
          data={(['vds', 'tds'] as const).map((type) => ({
            value: type,
            label: t(`tax.wht.certTypeOptions.${type}`),
          }))}
          {...form.field('cert_type')}
        />
        <TextInput data-autofocus dir="ltr" label={t('tax.wht.labels.certNo')} {...form.field('cert_no')} />
        <DateField label={t('common.field.date')} {...form.field('cert_date')} />
        <PartySelect label={t('common.field.party')} {...form.field('party_id')} />
        <TaxCodeSelect
          isDashed
          taxType="withholding"
          label={t('tax.wht.labels.whtTaxCodeOptional')}
          {...form.field('tax_code_id')}
        />
        <NumberField required label={t('tax.wht.labels.baseAmount')} {...form.field('base_amount')} />
        <NumberField
          isPercent
          max={100}
          label={t('tax.wht.labels.ratePercentOptional')}
          {...form.field('rate')}
        />
        <TextInput dir="ltr" label={t('tax.wht.labels.sourceType')} {...form.field('source_type')} />
        <NumberField decimals={0} label={t('tax.wht.labels.sourceId')} {...form.field('source_id')} />
      </SimpleGrid>
      <Textarea autosize label={t('common.field.memo')} {...form.field('memo')} />
    </FormDialog>
  );
}
