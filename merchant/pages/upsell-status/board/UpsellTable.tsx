import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { ListTable } from '../../../../common/office/table/ListTable';
import type { useColumns } from '../../../../common/office/table/useColumns';
import { toastFailure } from '../../../../common/office/toasts';
import { orderChanges } from '../../../api/orders/orders';
import type { UpsellRow } from '../../../api/sales/upsellStatus';
import { OrderCellModalProvider } from '../../../shared/cells/OrderCellModal';
import { useOpenedRow } from '../../../shared/salesBoards/useOpenedRow';
import { useBoardPermissions } from '../../../shared/salesBoards/useSalesBoard';
import { SelectionActions } from './SelectionActions';
import { UpsellRowActions } from './UpsellRowActions';
import { UpsellRowDetail } from './UpsellRowDetail';
import { useApproval } from './useApproval';
import type { useUpsellBoard } from './useUpsellBoard';

interface UpsellTableProps {
  bucket: string;
  list: ReturnType<typeof useUpsellBoard>['shown'];
  columns: ReturnType<typeof useColumns<UpsellRow>>;
  queues: Parameters<typeof SelectionActions>[0]['queues'];
}

/** The rows of a bucket, with their actions. */
export function UpsellTable({ bucket, list, columns, queues }: UpsellTableProps) {
  const { t } = useTranslation();
  const { canAssign } = useBoardPermissions('upselling');
  const opened = useOpenedRow(bucket);
  const {
    press: onMove,
    isPending: isMoving,
    shown: move,
  } = useChange(orderChanges.moveInWorkflow, { onFailure: toastFailure });
  const { press: onApprove } = useApproval(() => undefined);
  // The `press` functions change with each render, but always do the same.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new value would re-render all cells
  const actions = useMemo(() => ({ bucket, isMoving, move, onMove, onApprove }), [bucket, isMoving, move]);

  return (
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
  );
}

const showDetail = (row: UpsellRow) => <UpsellRowDetail row={row} />;

/** Highlights approved orders, which need no more work. */
const approvedTint = (row: UpsellRow) =>
  row.is_approved ? 'color-mix(in srgb, rgb(0 200 83) 12%, var(--crm-surface))' : undefined;
