import { Card, NativeSelect, Text, VisuallyHidden } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { errorText } from '../../../../common/office/calls/errorText';
import { useChange } from '../../../../common/office/calls/useChange';
import { offered } from '../../../../common/office/form/offered';
import { ListTable } from '../../../../common/office/table/ListTable';
import { type Columns, useColumns } from '../../../../common/office/table/useColumns';
import { showErrorToast, showSuccessToast } from '../../../../common/office/toasts';
import { statusDefinitionLabel } from '../../../api/statusDefinitions';
import {
  type TellysalesRow,
  type TellysalesTarget,
  tellysalesChanges,
  tellysalesQueries,
} from '../../../api/telesales';
import { useAuthStore } from '../../../frame/session';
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
import { SmsDialog } from './SmsDialog';
import { TellysalesRowActions } from './TellysalesRowActions';
import { TellysalesRowDetail } from './TellysalesRowDetail';
import { TellysalesSettingsDrawer } from './TellysalesSettingsDrawer';
import { type TellysalesOverlay, TellysalesToolbar } from './TellysalesToolbar';
import { tellysalesColumns } from './tellysalesColumns';
import { CAMPAIGN_TAB, hasTable, serviceBucket } from './tellysalesView';
import { type TellysalesBoard, useTellysalesBoard } from './useTellysalesBoard';

/** Whom the agents call: orders that fell through, leads, and the queues that were given to them. */
export default function TellysalesPage() {
  const { t } = useTranslation();
  const { canAssign } = useBoardRights('tellysales');
  const canSend = useAuthStore((state) => state.permissions.has('action.tellysales.send_to_lead'));
  const board = useTellysalesBoard();
  const { address, bucket, queues } = board;
  const table = serviceBucket(bucket);
  const isLeads = table === 'raw_data';
  // Made anew in each drawing they would draw every row again.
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

interface TellysalesTableProps {
  board: TellysalesBoard;
  columns: Columns<TellysalesRow>;
  canAssign: boolean;
}

function TellysalesTable({ board, columns, canAssign }: TellysalesTableProps) {
  const { t } = useTranslation();
  const { bucket, shown: list } = board;
  const opened = useOpenedRow(bucket);
  const [smsTarget, setSmsTarget] = useState<TellysalesTarget | null>(null);
  const actions = useRowActions(setSmsTarget);
  return (
    <FirstPlace value={list.page * list.address.view.page_size}>
      <TellysalesRowActions value={actions}>
        <OrderCellModalProvider>
          <ListTable
            list={list}
            columns={columns}
            rowName={(row) => row.full_name || row.primary_phone || `#${row.id}`}
            texts={{
              empty: t(list.rowsOnPage ? 'upsellStatus.noneAssignedHere' : 'tellysales.empty'),
              many: 'orders',
            }}
            {...(canAssign && {
              bulk: (selection) => (
                <SelectionActions selection={selection} bucket={bucket} rows={list.rows} />
              ),
            })}
            onOpen={opened.toggle}
            opened={{
              id: opened.id,
              content: showDetail,
              unfold: { label: t('upsellStatus.expand'), onToggle: opened.toggle },
            }}
          />
        </OrderCellModalProvider>
      </TellysalesRowActions>
      <SmsDialog target={smsTarget} onClose={() => setSmsTarget(null)} />
    </FirstPlace>
  );
}

const showDetail = (row: TellysalesRow) => <TellysalesRowDetail row={row} />;

function useRowActions(onSms: (target: TellysalesTarget) => void) {
  const { t } = useTranslation();
  const { data: leadStatuses = NO_STATUSES } = useQuery(tellysalesQueries.leadStatuses());
  const tell = (done: string) => ({
    onDone: () => showSuccessToast(done),
    onFailure: (error: unknown) => showErrorToast(errorText(error)),
  });
  const call = useChange(tellysalesChanges.call, tell(t('tellysales.callStarted')));
  const lead = useChange(tellysalesChanges.leadStatus, tell(t('tellysales.statusUpdated')));
  const { isPending: isCalling } = call;
  const { pending: leadChange } = lead;
  // The presses are new functions at every drawing, but always do the same.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the rows' cells are to be left alone
  return useMemo(
    () => ({
      onSms,
      onCall: call.press,
      isCalling,
      leadStatuses,
      onLeadStatus: lead.press,
      leadChange,
    }),
    [isCalling, leadStatuses, leadChange],
  );
}

const NO_STATUSES: never[] = [];

/** Leads have a source and a state of their own. */
function LeadFilters({ view, set }: Pick<TellysalesBoard['address'], 'view' | 'set'>) {
  const { t } = useTranslation();
  const statuses = offered(useQuery(tellysalesQueries.leadStatuses()));
  const isCampaign = view.bucket === CAMPAIGN_TAB;
  return (
    <>
      <NativeSelect
        label={t('tellysales.sourceLabel')}
        value={isCampaign ? 'campaign' : view.lead_source}
        // Another source is no longer the campaigns' tab.
        onChange={(event) => set({ lead_source: event.currentTarget.value, bucket: 'raw_data' })}
        data={[
          { value: 'all', label: t('tellysales.sourceAll') },
          { value: 'campaign', label: t('tellysales.sourceCampaign') },
          { value: 'bulk_upload', label: t('tellysales.sourceBulkUpload') },
        ]}
      />
      <NativeSelect
        label={t('tellysales.subStatusLabel')}
        {...statuses.field}
        value={view.sub_status}
        onChange={(event) => set({ sub_status: event.currentTarget.value })}
        data={[
          { value: 'all', label: t('tellysales.subStatusAll') },
          ...statuses.all.map((status) => ({
            value: status.code,
            label: statusDefinitionLabel(status, t, 'tellysales'),
          })),
        ]}
      />
      <NativeSelect
        label={t('tellysales.sortBy')}
        value={view.sort}
        onChange={(event) => set({ sort: event.currentTarget.value })}
        data={[
          { value: 'recent', label: t('tellysales.sortRecent') },
          { value: 'sub_status', label: t('tellysales.sortSubStatus') },
        ]}
      />
    </>
  );
}
