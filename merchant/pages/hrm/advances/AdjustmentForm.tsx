import { Button, Group, Input, SegmentedControl, Stack, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { SearchedList } from '../../../../common/office/choices/SearchedList';
import { NumberField } from '../../../../common/office/NumberField';
import { useKeptState } from '../../../../common/session/useKeptState';
import { useKeptWish } from '../../../../common/session/useKeptWish';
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
  const [form, setForm] = useKeptState('adjustment', EMPTY);
  const set = (changes: Partial<Adjustment>) => setForm((now) => ({ ...now, ...changes }));
  // The same person often gets another one.
  const adjust = useChange(payrollChanges.adjustWallet, {
    isForm: 'staysOpen',
    wish: useKeptWish(() => 'adjustment'),
    onDone: () => set({ amount: '', reason: '' }),
  });
  const { employee, direction, amount, reason } = form;
  const isComplete = employee !== null && Number(amount) > 0 && reason.trim() !== '';

  return (
    <form
      onSubmit={(event) => {
        event.preventDefault();
        if (isComplete) {
          adjust.press({ user_id: Number(employee), direction, amount: Number(amount), reason });
        }
      }}
    >
      <Stack gap="sm">
        <Group data-ends-level align="flex-end">
          <SearchedList
            w={240}
            label={t('hrm.advances.employee')}
            data={staff.map(({ user_id: id, full_name }) => ({
              value: String(id),
              label: full_name ? `${full_name} (#${id})` : `#${id}`,
            }))}
            value={employee}
            onChange={(value) => set({ employee: value })}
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
              onChange={(value) => set({ direction: value as Adjustment['direction'] })}
            />
          </Input.Wrapper>
          <NumberField
            decimals={2}
            w={130}
            min={0.01}
            label={t('hrm.advances.amount')}
            value={amount}
            onChange={(value) => set({ amount: value })}
          />
          <TextInput
            flex={1}
            miw={220}
            dir="auto"
            label={t('hrm.advances.reason')}
            placeholder={t('hrm.advances.reasonPh')}
            value={reason}
            onChange={(event) => set({ reason: event.currentTarget.value })}
          />
          <Button
            type="submit"
            variant="filled"
            color={direction === 'debit' ? 'red' : undefined}
            disabled={!isComplete}
            loading={adjust.isPending}
          >
            {t(direction === 'credit' ? 'hrm.advances.submitCredit' : 'hrm.advances.submitDebit')}
          </Button>
        </Group>
        <FailureAlert error={adjust.error} />
      </Stack>
    </form>
  );
}
