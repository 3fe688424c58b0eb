import { notifications } from '@mantine/notifications';
import { useQuery } from '@tanstack/react-query';
import { useMemo, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { ListTable } from '../../../../common/office/table/ListTable';
import type { Columns } from '../../../../common/office/table/useColumns';
import { toastFailure } from '../../../../common/office/toasts';
import {
  type TellysalesRow,
  type TellysalesTarget,
  tellysalesChanges,
  tellysalesQueries,
} from '../../../api/sales/telesales';
import { OrderCellModalProvider } from '../../../shared/cells/OrderCellModal';
import { useOpenedRow } from '../../../shared/salesBoards/useOpenedRow';
import { SelectionActions } from './SelectionActions';
import { SmsDialog } from './SmsDialog';
import { type RowActions, TellysalesRowActions } from './TellysalesRowActions';
import { TellysalesRowDetail } from './TellysalesRowDetail';
import type { TellysalesBoard } from './useTellysalesBoard';

interface TellysalesTableProps {
  board: TellysalesBoard;
  columns: Columns<TellysalesRow>;
  canAssign: boolean;
}

/** The rows of a bucket, with their actions. */
export function TellysalesTable({ board, columns, canAssign }: TellysalesTableProps) {
  const { t } = useTranslation();
  const { bucket, shown: list } = board;
  const opened = useOpenedRow(bucket);
  const [smsTarget, setSmsTarget] = useState<TellysalesTarget | null>(null);
  const actions = useRowActions(setSmsTarget);
  return (
    <>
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
    </>
  );
}

const showDetail = (row: TellysalesRow) => <TellysalesRowDetail row={row} />;

function useRowActions(onSms: (target: TellysalesTarget) => void) {
  const { t } = useTranslation();
  const { data: leadStatuses = NO_STATUSES } = useQuery(tellysalesQueries.leadStatuses());
  const [chosen, setChosen] = useState<RowActions['chosen']>({});
  const lastNotice = useRef('');
  function showDone(done: string) {
    // Replaces the previous notification: after many calls in a row, they would cover the buttons.
    notifications.hide(lastNotice.current);
    lastNotice.current = notifications.show({ color: 'teal', message: done });
  }
  const call = useChange(tellysalesChanges.call, {
    onDone: () => showDone(t('tellysales.callStarted')),
    onFailure: toastFailure,
  });
  const lead = useChange(tellysalesChanges.leadStatus, {
    onDone(_, { id, edited }, { reading }) {
      showDone(t('tellysales.statusUpdated'));
      if (!reading) return;
      setChosen((now) => ({ ...now, [id]: edited.sub_status }));
      void reading.then(() => setChosen(({ [id]: _, ...others }) => others));
    },
    onFailure: toastFailure,
  });
  const { isPending: isCalling } = call;
  const { pending: leadChange } = lead;
  // The `press` functions change with each render, but always do the same.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new value would re-render all cells
  return useMemo(
    () => ({
      onSms,
      onCall: call.press,
      isCalling,
      leadStatuses,
      onLeadStatus: lead.press,
      isChangingLead: leadChange !== undefined,
      chosen: leadChange ? { ...chosen, [leadChange.id]: leadChange.edited.sub_status } : chosen,
    }),
    [isCalling, leadStatuses, leadChange, chosen],
  );
}

const NO_STATUSES: never[] = [];
