import { Group, Input, SegmentedControl, Stack, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { SearchSelect } from '../../../../common/office/choices/SearchSelect';
import { FormFailure, FormFrame } from '../../../../common/office/form/FormFrame';
import { SubmitButton } from '../../../../common/office/form/SubmitButton';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { type CompensationRow, payrollChanges } from '../../../api/staff/payroll';

interface Adjustment {
  employee: string | null;
  direction: 'credit' | 'debit';
  amount: string;
  reason: string;
}

const EMPTY: Adjustment = { employee: null, direction: 'credit', amount: '', reason: '' };

export function AdjustmentForm({ staff }: { staff: readonly CompensationRow[] }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: EMPTY,
    name: 'adjustment',
    change: payrollChanges.adjustWallet,
    // The next adjustment is often for the same employee.
    keepForNext: ['employee', 'direction'],
    input: (_, { employee, amount, ...adjustment }) => ({
      user_id: Number(employee),
      amount: Number(amount),
      ...adjustment,
    }),
  });
  const { employee, direction, amount, reason } = form.values;
  const isIncomplete = employee === null || !(Number(amount) > 0) || !reason.trim();

  return (
    <FormFrame isBare form={form} isIncomplete={isIncomplete}>
      <Stack gap="sm">
        <Group data-ends-level align="flex-end">
          <SearchSelect
            w={240}
            label={t('hrm.advances.employee')}
            data={staff.map(({ user_id: id, full_name }) => ({
              value: String(id),
              label: full_name ? `${full_name} (#${id})` : `#${id}`,
            }))}
            {...form.field('employee')}
          />
          <Input.Wrapper label={t('hrm.advances.direction')} labelElement="div">
            <SegmentedControl
              display="flex"
              aria-label={t('hrm.advances.direction')}
              data={[
                { value: 'credit', label: t('hrm.advances.credit') },
                { value: 'debit', label: t('hrm.advances.debit') },
              ]}
              value={direction}
              onChange={(value) => form.set({ direction: value as Adjustment['direction'] })}
            />
          </Input.Wrapper>
          <NumberField
            decimals={2}
            w={130}
            min={0.01}
            label={t('hrm.advances.amount')}
            {...form.field('amount')}
          />
          <TextInput
            flex={1}
            miw={220}
            dir="auto"
            label={t('hrm.advances.reason')}
            placeholder={t('hrm.advances.reasonPh')}
            {...form.field('reason')}
          />
          <SubmitButton color={direction === 'debit' ? 'red' : undefined}>
            {t(direction === 'credit' ? 'hrm.advances.submitCredit' : 'hrm.advances.submitDebit')}
          </SubmitButton>
        </Group>
        <FormFailure form={form} />
      </Stack>
    </FormFrame>
  );
}
