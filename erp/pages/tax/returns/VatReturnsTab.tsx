import { Divider, SimpleGrid, TextInput } from '@mantine/core';
import { useRef, useState } from 'react';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { PageCard } from '../../../../common/office/PageCard';
import { showErrorToast, showSuccessToast } from '../../../../common/office/toasts';
import { today } from '../../../../common/values/days';
import { isReversedRange } from '../../../api/company';
import { taxChanges } from '../../../api/treasury/tax';
import { useTranslation } from '../../../frame/useTranslation';
import { amountError, normalizeAmount } from '../../../shared/amounts';
import { DateField } from '../../../shared/DateField';
import { newReturn } from '../shared/returnForm';
import { useTaxView } from '../shared/useTaxView';
import classes from './returns.module.css';
import { Worksheet } from './Worksheet';

/** The monthly VAT, calculated from invoices, bills and tax documents. */
export function VatReturnsTab() {
  const { t } = useTranslation();
  const {
    view: { worksheet: shown },
    go,
  } = useTaxView();
  const show = (worksheet: typeof shown) => go({ tab: 'returns', ...(worksheet && { worksheet }) });
  // The default month stays the same while the page is open, even after midnight on the last day.
  const [start] = useState(() => newReturn(today()));
  const computed = useRef(start);
  const form = useRecordForm({
    // The values from which the worksheet was calculated, to recognise later changes.
    record: shown?.form ?? start,
    name: 'vat return',
    change: taxChanges.computeTaxReturn,
    check: ({ amount, start, end }) => ({
      amount: amountError(amount),
      end: isReversedRange({ date_from: start, date_to: end }) ? t('office.turnedRange') : null,
    }),
    input(_, values) {
      computed.current = values;
      return {
        period_start: values.start,
        period_end: values.end,
        ...(values.label.trim() && { label: values.label.trim() }),
        treasury_challan_no: values.challan || null,
        treasury_amount: values.amount ? normalizeAmount(values.amount) : null,
        treasury_deposit_date: values.depositDate || null,
        treasury_bank_or_code: values.bank || null,
      };
    },
    onSaved(response) {
      show({ register: 'purchase', ...shown, form: computed.current, vatReturn: response });
      if (response.validation.ok) showSuccessToast(t('tax.returns.computed'));
      else {
        showErrorToast(t('tax.returns.validationMessage', { errors: response.validation.errors.join('; ') }));
      }
    },
  });

  return (
    <div className={classes.page}>
      <div className={classes.form}>
        <PageCard>
          <FormFrame
            form={form}
            saveText={t('tax.returns.computeButton')}
            isIncomplete={!form.values.start || !form.values.end}
          >
            <SimpleGrid cols={2} spacing="sm">
              <DateField label={t('tax.returns.labels.periodStart')} {...form.field('start')} />
              <DateField label={t('tax.returns.labels.periodEnd')} {...form.field('end')} />
            </SimpleGrid>
            <TextInput
              label={t('tax.returns.labels.label')}
              placeholder={t('tax.returns.labels.labelPlaceholder')}
              {...form.field('label')}
            />
            <Divider />
            <TextInput
              dir="ltr"
              label={t('tax.returns.labels.treasuryChallanNo')}
              {...form.field('challan')}
            />
            <NumberField label={t('tax.returns.labels.treasuryAmount')} {...form.field('amount')} />
            <DateField label={t('tax.returns.labels.treasuryDepositDate')} {...form.field('depositDate')} />
            <TextInput label={t('tax.returns.labels.treasuryBankOrCode')} {...form.field('bank')} />
          </FormFrame>
        </PageCard>
      </div>
      {shown?.vatReturn.worksheet && (
        <Worksheet
          key={shown.vatReturn.id}
          view={shown}
          worksheet={shown.vatReturn.worksheet}
          isOutdated={form.isDirty && !form.isPending}
          onViewChange={(changes) => show({ ...shown, ...changes })}
        />
      )}
    </div>
  );
}
