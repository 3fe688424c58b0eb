import { ActionIcon } from '@mantine/core';
import IconFileSpreadsheet from '@tabler/icons-react/icons/IconFileSpreadsheet';
import { useTranslation } from 'react-i18next';
import type { Columns } from '../../../../common/office/table/useColumns';
import type { UpsellRow } from '../../../api/sales/upsellStatus';
import { SMART_IMPORT_FUNCTION_KEY } from '../../../frame/functionKeys';
import { FunctionStatusBadge, useFunctionAccess } from '../../../frame/Gates';
import { BoardToolbar } from '../../../shared/salesBoards/BoardToolbar';
import { useBoardPermissions } from '../../../shared/salesBoards/useSalesBoard';
import type { useUpsellBoard } from './useUpsellBoard';

export type UpsellOverlay = 'queues' | 'import' | 'settings';

interface UpsellToolbarProps {
  board: ReturnType<typeof useUpsellBoard>;
  columns: Columns<UpsellRow>;
  filtersShown: boolean;
  onToggleFilters: () => void;
  onOpen: (overlay: UpsellOverlay) => void;
}

export function UpsellToolbar({ board, onOpen, ...bar }: UpsellToolbarProps) {
  const { t } = useTranslation();
  const { canManage } = useBoardPermissions('upselling');
  const { allowed: canImport } = useFunctionAccess(SMART_IMPORT_FUNCTION_KEY);
  const importLabel = t(canImport ? 'upsellStatus.dataQueueImportExport' : 'upsellStatus.export');
  return (
    <BoardToolbar
      {...bar}
      searchLabel={t('orders.searchPlaceholder')}
      board={board}
      onOpenQueues={() => onOpen('queues')}
      settingsLabel={t('upsellStatus.statusSettings')}
      onOpenSettings={canManage ? () => onOpen('settings') : undefined}
    >
      <ActionIcon
        variant={canImport ? 'light' : 'default'}
        color={canImport ? 'teal' : 'gray'}
        title={importLabel}
        aria-label={importLabel}
        onClick={() => onOpen('import')}
      >
        <IconFileSpreadsheet size={18} stroke={1.6} />
      </ActionIcon>
      <FunctionStatusBadge featureKey={SMART_IMPORT_FUNCTION_KEY} />
    </BoardToolbar>
  );
}
