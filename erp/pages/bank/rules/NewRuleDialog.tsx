import { Select, SimpleGrid, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { getChoices } from '../../../../common/office/form/getChoices';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { showSuccessToast } from '../../../../common/office/toasts';
import { accountLabel, chartQueries } from '../../../api/books/chart';
import { type BankRule, bankChanges, type ReconcilableAccount } from '../../../api/treasury/bank';
import { FormDialog } from '../../../shared/FormDialog';
import { IdSelect } from '../../../shared/pickers/IdSelect';

interface NewRuleDialogProps {
  opened: boolean;
  onClose(): void;
  accounts: readonly ReconcilableAccount[];
  /** The account for which the rule is proposed. */
  accountId: number | null;
}

const START = {
  name: '',
  pattern: '',
  pattern_kind: 'contains' as BankRule['pattern_kind'],
  suggest_account_id: null as number | null,
  suggest_side: 'debit' as BankRule['suggest_side'],
  priority: '100',
};

export function NewRuleDialog({ opened, onClose, accounts, accountId }: NewRuleDialogProps) {
  const chart = getChoices(useQuery(chartQueries.accounts()));
  const form = useRecordForm({
    record: { ...START, account_id: accountId },
    change: bankChanges.createBankRule,
    input: (_, { account_id, ...rule }) => ({
      ...rule,
      name: rule.name.trim(),
      pattern: rule.pattern.trim(),
      suggest_account_id: rule.suggest_account_id as number,
      priority: Number(rule.priority),
      ...(account_id !== null && { account_id }),
    }),
    onSaved() {
      showSuccessToast('Rule created');
      onClose();
    },
  });
  const { name, pattern, suggest_account_id } = form.values;
  const ledger = form.field('suggest_account_id');
  return (
    <FormDialog
      title="New Reconciliation Rule"
      size={640}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText="Create"
      isIncomplete={!name.trim() || !pattern.trim() || suggest_account_id === null}
      isLong
    >
      <SimpleGrid cols={{ base: 1, sm: 2 }}>
        <TextInput label="Name" required data-autofocus {...form.field('name')} />
        <TextInput
          label="Pattern"
          required
          description="e.g. SMS CHARGE"
          inputWrapperOrder={['label', 'input', 'description', 'error']}
          {...form.field('pattern')}
        />
        <Select label="Pattern kind" data={['contains', 'regex']} {...form.field('pattern_kind')} />
        <IdSelect
          label="Suggest ledger"
          required
          choices={chart.all
            .filter(({ active, is_money }) => active && !is_money)
            .map((account) => ({ id: account.id, label: accountLabel(account), otherName: account.name }))}
          {...chart.field}
          {...ledger}
          error={ledger.error ?? chart.field.error}
        />
        <Select label="Side" data={['debit', 'credit']} {...form.field('suggest_side')} />
        <IdSelect
          label="Account scope (optional)"
          choices={accounts.map((one) => ({ id: one.account_id, label: `${one.code} — ${one.name}` }))}
          {...form.field('account_id')}
        />
        <NumberField
          label="Priority"
          decimals={0}
          min={Number.NEGATIVE_INFINITY}
          {...form.field('priority')}
        />
      </SimpleGrid>
    </FormDialog>
  );
}
