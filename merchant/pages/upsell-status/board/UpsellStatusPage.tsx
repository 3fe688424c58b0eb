import { Card, Text, VisuallyHidden } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useColumns } from '../../../../common/office/table/useColumns';
import { BucketImportModal } from '../../../shared/imports/BucketImportModal';
import { AssignedQueueDialog } from '../../../shared/salesBoards/AssignedQueueDialog';
import { BoardFilters } from '../../../shared/salesBoards/BoardFilters';
import boardClasses from '../../../shared/table/board.module.css';
import { BucketStrip } from './BucketStrip';
import { ReorderFilters } from './ReorderFilters';
import { UpsellStatusSettingsDrawer } from './settings/UpsellStatusSettingsDrawer';
import { UpsellTable } from './UpsellTable';
import { type UpsellOverlay, UpsellToolbar } from './UpsellToolbar';
import { UPSELL_COLUMNS } from './upsellColumns';
import { useUpsellBoard } from './useUpsellBoard';

/** Board of existing customers, sorted into buckets, for agents who offer them further orders. */
export default function UpsellStatusPage() {
  const { t } = useTranslation();
  const board = useUpsellBoard();
  const { address, bucket, queues, shown } = board;
  const columns = useColumns(`upsell:${bucket}`, UPSELL_COLUMNS);
  const [filtersShown, setFiltersShown] = useState(false);
  const [overlay, setOverlay] = useState<UpsellOverlay | null>(null);
  const close = () => setOverlay(null);

  function openBucket(code: string) {
    address.set({ bucket: code });
    close();
  }

  return (
    <>
      <VisuallyHidden component="h1">{t('nav.upsellStatus')}</VisuallyHidden>
      <UpsellToolbar
        board={board}
        columns={columns}
        filtersShown={filtersShown}
        onToggleFilters={() => setFiltersShown(!filtersShown)}
        onOpen={setOverlay}
      />
      {filtersShown && (
        <BoardFilters module="upselling" address={address}>
          {bucket === 're_orders' && <ReorderFilters {...address} />}
        </BoardFilters>
      )}
      <Card padding={0} className={boardClasses.board}>
        {!address.view.unassigned && (
          <BucketStrip tabs={board.tabs} queues={queues} bucket={bucket} onSelect={openBucket} />
        )}
        {board.isEmpty ? (
          <Text c="dimmed" p="xl" ta="center">
            {t('upsellStatus.dataQueueView', {
              label: queues.all.find(({ code }) => code === bucket)?.label ?? bucket,
            })}
          </Text>
        ) : (
          <UpsellTable bucket={bucket} list={shown} columns={columns} queues={queues.all} />
        )}
      </Card>
      <AssignedQueueDialog
        module="upselling"
        opened={overlay === 'queues'}
        onClose={close}
        queues={queues}
        counts={board.counts}
        onImport={() => setOverlay('import')}
        onOpenQueue={openBucket}
      />
      <BucketImportModal
        module="upselling"
        bucket={bucket}
        opened={overlay === 'import'}
        onClose={close}
        onView={openBucket}
      />
      <UpsellStatusSettingsDrawer opened={overlay === 'settings'} onClose={close} />
    </>
  );
}
