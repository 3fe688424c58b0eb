import { Card, NativeSelect } from '@mantine/core';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { getChoices } from '../../../common/office/form/getChoices';
import type { BoardModule } from '../../api/sales/statusDefinitions';
import { QueueFilterBar } from '../orders/QueueFilterBar';
import type { BoardView } from './boardView';
import { employeeOptions } from './dataQueueRules';
import type { BoardAddress } from './useBoardAddress';
import { useBoardPermissions, useSalesEmployees } from './useSalesBoard';

interface BoardFiltersProps {
  module: BoardModule;
  address: Pick<BoardAddress, 'view' | 'clear'> & { set(changes: Partial<BoardView>): void };
  showSource?: boolean;
  /** Filters that only this board or bucket has. */
  children?: ReactNode;
}

/** The filters of a sales board, which are applied immediately. */
export function BoardFilters({ module, address, showSource = true, children }: BoardFiltersProps) {
  const { t } = useTranslation();
  const { canAssign } = useBoardPermissions(module);
  const employees = getChoices(useSalesEmployees(module));
  const { view, set, clear } = address;
  return (
    <Card padding="md" mb="sm">
      <QueueFilterBar
        value={view}
        onChange={set}
        onClear={clear}
        showSourceControl={showSource}
        extras={
          <>
            {canAssign && (
              <NativeSelect
                label={t('upsellStatus.filterAssignedUser')}
                {...employees.field}
                value={view.assigned_user}
                onChange={(event) => set({ assigned_user: event.currentTarget.value })}
                data={[
                  { value: 'all', label: t('upsellStatus.filterAll') },
                  { value: 'unassigned', label: t('upsellStatus.filterUnassigned') },
                  { value: 'me', label: t('upsellStatus.filterMe') },
                  ...employeeOptions(employees.all),
                ]}
              />
            )}
            {children}
          </>
        }
      />
    </Card>
  );
}
