import { Text, TextInput } from '@mantine/core';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../../common/office/toasts';
import { bankChanges, type StatementLine } from '../../../api/treasury/bank';
import { FormDialog } from '../../../shared/FormDialog';
import { MoneyText } from '../../../shared/MoneyText';

const CHARGES = 'Bank Charges';

interface AdjustDialogProps {
  accountId: number;
  line: StatementLine;
  onClose(): void;
  onPosted(): void;
}

/** Posts a transaction that only the bank statement contains. */
export function AdjustDialog({ accountId, line, onClose, onPosted }: AdjustDialogProps) {
  const form = useRecordForm({
    record: { category_name: CHARGES },
    change: bankChanges.createAndMatchStatementLine,
    input: (_, { category_name }) => ({
      accountId,
      statement_line_id: line.id,
      category_name: category_name || CHARGES,
    }),
    onSaved(response) {
      const posted = 'match_status' in response ? '' : (response.doc_no ?? response.journal_entry_id);
      showSuccessToast(posted ? `Adjustment posted: ${posted}` : 'Adjustment posted');
      onPosted();
    },
  });
  return (
    <FormDialog
      title="Create & Match Adjustment"
      size={440}
      opened
      onClose={onClose}
      form={form}
      saveText="Post & Match"
      // Enter doesn't submit here: the user may press it once more after matching the previous line.
      isLong
    >
      <Text>
        Statement #{line.id}: <bdi>{line.description ?? '—'}</bdi> ·{' '}
        <MoneyText value={line.amount} showSign />
      </Text>
      <TextInput
        label="Category name"
        description="Leave blank for Bank Charges"
        data-autofocus
        // Selected, so that typing replaces the default name.
        onFocus={({ currentTarget }) => currentTarget.select()}
        {...form.field('category_name')}
      />
    </FormDialog>
  );
}
