import { NativeSelect } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../common/office/calls/useChange';
import { type DataQueue, dataQueueChanges } from '../../api/sales/dataQueues';
import type { EmployeeOption } from './dataQueueRules';

interface QueueAssigneeProps {
  queue: DataQueue;
  holder: number | undefined;
  employees: readonly EmployeeOption[];
}

/** Assigns a data queue to an employee, or removes the assignment. */
export function QueueAssignee({ queue, holder, employees }: QueueAssigneeProps) {
  const { t } = useTranslation();
  const { press, isPending, shown: chosen, failure } = useChange(dataQueueChanges.assign);
  const shown = chosen ? chosen.edited.user_id : holder;
  // The assignee may have left the company.
  const isListed = shown == null || employees.some(({ value }) => value === String(shown));
  return (
    <NativeSelect
      aria-label={`${t('upsellStatus.assignTo')}: ${queue.label}`}
      value={shown ?? ''}
      disabled={isPending}
      error={failure}
      onChange={({ currentTarget: { value } }) =>
        press({
          code: queue.code,
          opened: { user_id: shown ?? null },
          edited: { user_id: value ? Number(value) : null },
        })
      }
      data={[
        { value: '', label: t('upsellStatus.assignTo') },
        ...(isListed ? [] : [{ value: String(shown), label: `#${shown}` }]),
        ...employees,
      ]}
    />
  );
}
