import { Button, Divider, SimpleGrid, Stack, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { FailureAlert } from '../../../../common/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { showErrorToast, showSuccessToast } from '../../../../common/office/toasts';
import { taxChanges } from '../../../api/tax';
import { useTranslation } from '../../../frame/useTranslation';
import { isValidAmount, normalizeAmount } from '../../../shared/amounts';
import { DateField } from '../../../shared/DateField';
import { MoneyInput } from '../../../shared/MoneyInput';
import { newReturn } from '../shared/returnForm';
import { useTaxPlace } from '../shared/useTaxPlace';
import classes from './returns.module.css';
import { Worksheet } from './Worksheet';

/** The month's VAT, worked out from invoices, bills and tax documents. */
export function VatReturnsTab() {
  const { t } = useTranslation();
  const {
    place: { worksheet: shown },
    go,
  } = useTaxPlace();
  const show = (worksheet: typeof shown) => go({ tab: 'returns', ...(worksheet && { worksheet }) });
  const [form, setForm] = useState(() => shown?.form ?? newReturn());
  const compute = useChange(taxChanges.computeTaxReturn, {
    onDone(answer) {
      show({ register: 'purchase', ...shown, form, vatReturn: answer });
      if (answer.validation.ok) showSuccessToast(t('tax.returns.computed'));
      else {
        showErrorToast(t('tax.returns.validationMessage', { errors: answer.validation.errors.join('; ') }));
      }
    },
  });
  const isAmountWrong = form.amount !== '' && !(/\d/.test(form.amount) && isValidAmount(form.amount));
  const set = (changes: Partial<typeof form>) => setForm((now) => ({ ...now, ...changes }));
  const text = (name: 'label' | 'challan' | 'bank') => ({
    value: form[name],
    onChange: (event: FormEvent<HTMLInputElement>) => set({ [name]: event.currentTarget.value }),
  });
  const day = (name: 'start' | 'end' | 'depositDate') => ({
    value: form[name],
    onChange: (value: string) => set({ [name]: value }),
  });

  function submit(event: FormEvent) {
    event.preventDefault();
    if (isAmountWrong || !form.start || !form.end) return;
    compute.press({
      period_start: form.start,
      period_end: form.end,
      ...(form.label.trim() && { label: form.label.trim() }),
      treasury_challan_no: form.challan || null,
      treasury_amount: form.amount ? normalizeAmount(form.amount) : null,
      treasury_deposit_date: form.depositDate || null,
      treasury_bank_or_code: form.bank || null,
    });
  }

  return (
    <div className={classes.page}>
      <form onSubmit={submit} className={classes.form}>
        <PageCard>
          <Stack gap="sm">
            <SimpleGrid cols={2} spacing="sm">
              <DateField label={t('tax.returns.labels.periodStart')} {...day('start')} />
              <DateField label={t('tax.returns.labels.periodEnd')} {...day('end')} />
            </SimpleGrid>
            <TextInput
              label={t('tax.returns.labels.label')}
              placeholder={t('tax.returns.labels.labelPlaceholder')}
              {...text('label')}
            />
            <Divider />
            <TextInput dir="ltr" label={t('tax.returns.labels.treasuryChallanNo')} {...text('challan')} />
            <MoneyInput
              label={t('tax.returns.labels.treasuryAmount')}
              value={form.amount}
              error={isAmountWrong && t('common.validation.invalidAmount')}
              onChange={(amount) => set({ amount })}
            />
            <DateField label={t('tax.returns.labels.treasuryDepositDate')} {...day('depositDate')} />
            <TextInput label={t('tax.returns.labels.treasuryBankOrCode')} {...text('bank')} />
            <Button
              type="submit"
              variant="filled"
              disabled={!form.start || !form.end}
              loading={compute.isPending}
            >
              {t('tax.returns.computeButton')}
            </Button>
            <FailureAlert error={compute.error} />
          </Stack>
        </PageCard>
      </form>
      {shown?.vatReturn.worksheet && (
        <Worksheet
          key={shown.vatReturn.id}
          place={shown}
          worksheet={shown.vatReturn.worksheet}
          onTurn={(changes) => show({ ...shown, ...changes })}
        />
      )}
    </div>
  );
}
