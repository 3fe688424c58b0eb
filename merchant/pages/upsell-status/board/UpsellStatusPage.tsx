import { Card, NativeSelect, Text, VisuallyHidden } from '@mantine/core';
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { errorText } from '../../../../common/office/calls/errorText';
import { useChange } from '../../../../common/office/calls/useChange';
import { ListTable } from '../../../../common/office/table/ListTable';
import { useColumns } from '../../../../common/office/table/useColumns';
import { showErrorToast } from '../../../../common/office/toasts';
import { orderChanges } from '../../../api/orders';
import type { UpsellRow } from '../../../api/upsellStatus';
import { OrderCellModalProvider } from '../../../shared/cells/OrderCellModal';
import { BucketImportModal } from '../../../shared/imports/BucketImportModal';
import { AssignedQueueDialog } from '../../../shared/salesBoards/AssignedQueueDialog';
import { BoardFilters } from '../../../shared/salesBoards/BoardFilters';
import { FirstPlace } from '../../../shared/salesBoards/FirstPlace';
import { useOpenedRow } from '../../../shared/salesBoards/useOpenedRow';
import { useBoardRights } from '../../../shared/salesBoards/useSalesBoard';
import boardClasses from '../../../shared/table/board.module.css';
import { BucketStrip } from './BucketStrip';
import { SelectionActions } from './SelectionActions';
import { UpsellStatusSettingsDrawer } from './settings/UpsellStatusSettingsDrawer';
import { UpsellRowActions } from './UpsellRowActions';
import { UpsellRowDetail } from './UpsellRowDetail';
import { type UpsellOverlay, UpsellToolbar } from './UpsellToolbar';
import { UPSELL_COLUMNS } from './upsellColumns';
import { useApproval } from './useApproval';
import { useUpsellBoard } from './useUpsellBoard';

/** Those who have bought, bucket by bucket: who calls them, what was agreed, and the next order. */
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
        {!address.view.unassigned && <BucketStrip tabs={board.tabs} bucket={bucket} onSelect={openBucket} />}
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

interface UpsellTableProps {
  bucket: string;
  list: ReturnType<typeof useUpsellBoard>['shown'];
  columns: ReturnType<typeof useColumns<UpsellRow>>;
  queues: Parameters<typeof SelectionActions>[0]['queues'];
}

function UpsellTable({ bucket, list, columns, queues }: UpsellTableProps) {
  const { t } = useTranslation();
  const { canAssign } = useBoardRights('upselling');
  const opened = useOpenedRow(bucket);
  const { press: onMove, isPending: isMoving } = useChange(orderChanges.moveInWorkflow, {
    onFailure: (error) => showErrorToast(errorText(error)),
  });
  const { press: onApprove } = useApproval(() => undefined);
  // The presses are new functions at every drawing, but always do the same.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the rows' cells are to be left alone
  const actions = useMemo(() => ({ bucket, isMoving, onMove, onApprove }), [bucket, isMoving]);

  return (
    <FirstPlace value={list.page * list.address.view.page_size}>
      <UpsellRowActions value={actions}>
        <OrderCellModalProvider>
          <ListTable
            list={list}
            columns={columns}
            rowName={(row) => row.full_name || row.order.invoice_no}
            texts={{
              empty: t(list.rowsOnPage ? 'upsellStatus.noneAssignedHere' : 'upsellStatus.empty'),
              many: 'orders',
            }}
            {...(canAssign && {
              bulk: (selection) => (
                <SelectionActions selection={selection} bucket={bucket} rows={list.rows} queues={queues} />
              ),
            })}
            opened={{
              id: opened.id,
              content: showDetail,
              unfold: { label: t('upsellStatus.expand'), onToggle: opened.toggle },
            }}
            tint={approvedTint}
          />
        </OrderCellModalProvider>
      </UpsellRowActions>
    </FirstPlace>
  );
}

const showDetail = (row: UpsellRow) => <UpsellRowDetail row={row} />;

/** What has been approved needs no more work. */
const approvedTint = (row: UpsellRow) =>
  row.is_approved ? 'color-mix(in srgb, rgb(0 200 83) 12%, var(--crm-surface))' : undefined;

const DATE_RANGES = [
  ['all', 'upsellStatus.dateRangeAll'],
  ['today', 'upsellStatus.dateRangeToday'],
  ['yesterday', 'upsellStatus.dateRangeYesterday'],
  ['last_week', 'upsellStatus.dateRangeLastWeek'],
  ['last_14_days', 'upsellStatus.dateRangeLast14Days'],
  ['last_month', 'upsellStatus.dateRangeLastMonth'],
] as const;

function ReorderFilters({ view, set }: Pick<ReturnType<typeof useUpsellBoard>['address'], 'view' | 'set'>) {
  const { t } = useTranslation();
  return (
    <>
      <NativeSelect
        label={t('upsellStatus.dateRangeLabel')}
        value={view.date_range}
        onChange={(event) => set({ date_range: event.currentTarget.value })}
        data={DATE_RANGES.map(([value, label]) => ({ value, label: t(label) }))}
      />
      <NativeSelect
        label={t('upsellStatus.sortBy')}
        value={view.sort}
        onChange={(event) => set({ sort: event.currentTarget.value })}
        data={[
          { value: 'recent', label: t('upsellStatus.sortRecent') },
          { value: 'top', label: t('upsellStatus.sortTop') },
        ]}
      />
    </>
  );
}
