import { Checkbox, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type ExpenseReport, expenseChanges, expenseQueries } from '../../../api/purchases/expenses';
import { formatDecimal } from '../../../shared/amounts';
import { FormDialog } from '../../../shared/FormDialog';
import { openAdvances } from './openAdvances';

interface ApplyAdvancesProps {
  report: ExpenseReport;
  opened: boolean;
  onClose(): void;
}

/** Applies the employee's cash advances to the report. */
export function ApplyAdvances({ report, opened, onClose }: ApplyAdvancesProps) {
  const advances = useQuery(expenseQueries.advances());
  const [chosen, setChosen] = useState<readonly number[]>([]);
  const apply = useChange(expenseChanges.applyAdvancesToReport, {
    onDone() {
      setChosen([]);
      onClose();
      showSuccessToast('অগ্রিম প্রয়োগ হয়েছে');
    },
  });
  const toggle = (id: number) =>
    setChosen((current) => (current.includes(id) ? current.filter((one) => one !== id) : [...current, id]));

  return (
    <FormDialog
      title="অগ্রিম প্রয়োগ"
      opened={opened}
      onClose={onClose}
      size={440}
      form={{ ...apply, submit: () => apply.press({ id: report.id, advance_ids: [...chosen] }) }}
      saveText="প্রয়োগ"
      isIncomplete={chosen.length === 0}
    >
      <Loaded query={advances}>
        {(all) => {
          const open = openAdvances(all, report);
          if (open.length === 0) return <Text c="dimmed">খোলা অগ্রিম নেই।</Text>;
          return (
            <Stack gap="sm">
              {open.map(({ id, amount, issue_date }) => (
                <Checkbox
                  key={id}
                  data-autofocus
                  label={`#${id} — ${formatDecimal(amount)} (${issue_date})`}
                  checked={chosen.includes(id)}
                  onChange={() => toggle(id)}
                />
              ))}
            </Stack>
          );
        }}
      </Loaded>
    </FormDialog>
  );
}
