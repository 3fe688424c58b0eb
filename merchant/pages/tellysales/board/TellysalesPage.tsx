import { Card, Text, VisuallyHidden } from '@mantine/core';
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useColumns } from '../../../../common/office/table/useColumns';
import { useAuthStore } from '../../../frame/session';
import { BucketImportModal } from '../../../shared/imports/BucketImportModal';
import { AssignedQueueDialog } from '../../../shared/salesBoards/AssignedQueueDialog';
import { BoardFilters } from '../../../shared/salesBoards/BoardFilters';
import { useBoardPermissions } from '../../../shared/salesBoards/useSalesBoard';
import boardClasses from '../../../shared/table/board.module.css';
import { BucketStrip } from './BucketStrip';
import { LeadFilters } from './LeadFilters';
import { TellysalesSettingsDrawer } from './TellysalesSettingsDrawer';
import { TellysalesTable } from './TellysalesTable';
import { type TellysalesOverlay, TellysalesToolbar } from './TellysalesToolbar';
import { tellysalesColumns } from './tellysalesColumns';
import { hasTable, serviceBucket } from './tellysalesView';
import { useTellysalesBoard } from './useTellysalesBoard';

/** Board for agents with the people to call: orders that were not completed, leads, and assigned data queues. */
export default function TellysalesPage() {
  const { t } = useTranslation();
  const { canAssign } = useBoardPermissions('tellysales');
  const canSend = useAuthStore((state) => state.permissions.has('action.tellysales.send_to_lead'));
  const board = useTellysalesBoard();
  const { address, bucket, queues } = board;
  const table = serviceBucket(bucket);
  const isLeads = table === 'raw_data';
  // Memoized, or every row would re-render each time.
  const ownColumns = useMemo(
    () => tellysalesColumns(isLeads, { canAssign, canSend }),
    [isLeads, canAssign, canSend],
  );
  const columns = useColumns(`tellysales:${table}`, ownColumns);
  const [filtersShown, setFiltersShown] = useState(false);
  const [overlay, setOverlay] = useState<TellysalesOverlay | null>(null);
  const close = () => setOverlay(null);

  return (
    <>
      <VisuallyHidden component="h1">{t('nav.tellysales')}</VisuallyHidden>
      <TellysalesToolbar
        board={board}
        columns={columns}
        filtersShown={filtersShown}
        onToggleFilters={() => setFiltersShown(!filtersShown)}
        onOpen={setOverlay}
      />
      {filtersShown && (
        <BoardFilters module="tellysales" address={address} showSource={!isLeads}>
          {isLeads && <LeadFilters {...address} />}
        </BoardFilters>
      )}
      <Card padding={0} className={boardClasses.board}>
        {!address.view.unassigned && (
          <BucketStrip board={board} onSelect={(code) => address.set({ bucket: code })} />
        )}
        {hasTable(bucket) ? (
          <TellysalesTable board={board} columns={columns} canAssign={canAssign} />
        ) : (
          <Text c="dimmed" p="xl" ta="center">
            {t('tellysales.customBucketPlaceholder')}
          </Text>
        )}
      </Card>
      <AssignedQueueDialog
        module="tellysales"
        opened={overlay === 'queues'}
        onClose={close}
        queues={queues}
        counts={board.counts}
        onImport={() => setOverlay('import')}
      />
      <BucketImportModal module="tellysales" bucket={table} opened={overlay === 'import'} onClose={close} />
      <TellysalesSettingsDrawer opened={overlay === 'settings'} onClose={close} />
    </>
  );
}
