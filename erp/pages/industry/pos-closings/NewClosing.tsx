import { SimpleGrid, Textarea } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { showSuccessToast } from '../../../../common/office/toasts';
import { today } from '../../../../common/values/days';
import { useToday } from '../../../../common/values/useToday';
import { industryChanges, industryQueries } from '../../../api/administration/industry';
import { useTranslation } from '../../../frame/useTranslation';
import { amountError, isValidAmount, normalizeAmount } from '../../../shared/amounts';
import { DateField } from '../../../shared/DateField';
import { FormDialog } from '../../../shared/FormDialog';

const START = {
  sales_total: '',
  tender_cash: '',
  tender_card: '',
  tender_mobile: '',
  tender_other: '0',
  memo: '',
};

export function NewClosing({ opened, onClose }: { opened: boolean; onClose(): void }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { ...START, business_date: useToday() },
    change: industryChanges.createPosClosing,
    isCount: true,
    input: (_, values) => ({
      business_date: values.business_date,
      currency_code: 'BDT',
      sales_total: normalizeAmount(values.sales_total),
      tender_cash: normalizeAmount(values.tender_cash || '0'),
      tender_card: normalizeAmount(values.tender_card || '0'),
      tender_mobile: normalizeAmount(values.tender_mobile || '0'),
      tender_other: normalizeAmount(values.tender_other || '0'),
      memo: values.memo.trim() || null,
    }),
    check: ({ tender_cash, tender_card, tender_mobile, tender_other }) => ({
      tender_cash: amountError(tender_cash),
      tender_card: amountError(tender_card),
      tender_mobile: amountError(tender_mobile),
      tender_other: amountError(tender_other),
    }),
    onSaved() {
      showSuccessToast(t('industry.notifications.posClosingDraft'));
      onClose();
    },
  });
  const { sales_total, business_date } = form.values;
  const closings = useQuery({ ...industryQueries.closings(), enabled: opened }).data ?? [];
  return (
    <FormDialog
      title={t('industry.modal.title')}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('industry.modal.saveDraft')}
      isIncomplete={!isValidAmount(sales_total)}
      isLong
    >
      <SimpleGrid cols={{ base: 1, xs: 2 }}>
        <DateField
          label={t('industry.modal.businessDate')}
          description={
            closings.some((one) => one.business_date === business_date) && t('industry.modal.closedBefore')
          }
          {...form.field('business_date')}
          onChange={(day) => form.set({ business_date: day || today() })}
        />
        <NumberField data-autofocus label={t('industry.modal.salesTotal')} {...form.field('sales_total')} />
        <NumberField label={t('common.field.cash')} {...form.field('tender_cash')} />
        <NumberField label={t('common.field.card')} {...form.field('tender_card')} />
        <NumberField label={t('common.field.mobile')} {...form.field('tender_mobile')} />
        <NumberField label={t('common.field.others')} {...form.field('tender_other')} />
      </SimpleGrid>
      <Textarea autosize label={t('common.field.note')} {...form.field('memo')} />
    </FormDialog>
  );
}
