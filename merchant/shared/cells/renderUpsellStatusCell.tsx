import type { TFunction } from 'i18next';
import type { ReactNode } from 'react';
import { formatBnDate } from '../../../common/office/values/dates';
import type { Order } from '../../api/orders';
import type { IncompleteSubbucket, WorkflowColumn } from '../../api/orderWorkflows';
import type { UpsellStatusRow } from '../../api/upsellStatus';
import { CellBadge } from './CellBadge';
import classes from './cells.module.css';
import { OrderCustomerCell } from './OrderCustomerCell';
import { OrderDateCell } from './OrderDateCell';
import { OrderEmployeeNotesCell } from './OrderEmployeeNotesCell';
import { OrderInvoiceCell } from './OrderInvoiceCell';
import { OrderMoveCell } from './OrderMoveCell';
import { OrderNoteCell } from './OrderNoteCell';
import { OrderProductsCell } from './OrderProductsCell';
import { OrderSerialCell } from './OrderSerialCell';
import { OrderSourceCell } from './OrderSourceCell';
import { OrderStatusCell } from './OrderStatusCell';
import { OrderStatusTagsCell } from './OrderStatusTagsCell';
import { OrderTotalCell } from './OrderTotalCell';
import { ApprovedByCell, StatusByCell } from './OrderUserCell';

export interface OrderMove {
  orderId: number;
  toWorkflow: string;
  toColumn: string;
  /** Only when an incomplete order changes its sub-bucket. */
  incompleteSubbucket?: string;
}

/** What a row of the upsell board gives to its cells. */
export interface OrderCellContext {
  row: UpsellStatusRow;
  order: Order;
  /** The row's place in the whole list, from 0. */
  serialIndex: number;
  isApproved: boolean;
  isIncomplete: boolean;
  /** The bucket on show. */
  bucket: string;
  rowMoveTargets: readonly WorkflowColumn[];
  subbuckets: readonly IncompleteSubbucket[];
  /** Of both workflows. */
  allColumns: readonly WorkflowColumn[];
  t: TFunction;
  followUpReasonLabel: (reason: string, t: TFunction) => string;
  onApprove: (orderId: number) => void;
  onMove: (move: OrderMove) => void;
  movePending: boolean;
}

export function renderUpsellStatusCell(columnKey: string, context: OrderCellContext): ReactNode {
  const { row, order, serialIndex, t } = context;
  switch (columnKey) {
    case 'serial':
      return <OrderSerialCell order={order} index={serialIndex} />;
    case 'createDate':
      return <OrderDateCell date={order.placed_at} />;
    case 'updatedDate':
      return <OrderDateCell date={order.status_updated_at} />;
    case 'invoice':
      return <OrderInvoiceCell order={order} />;
    case 'customer':
      return <OrderCustomerCell order={order} />;
    case 'notes':
      return <OrderEmployeeNotesCell order={order} />;
    case 'products':
      return <OrderProductsCell order={order} />;
    case 'total':
      return <OrderTotalCell order={order} />;
    case 'shippingNote':
      return <OrderNoteCell note={order.order_note} />;
    case 'source':
      return <OrderSourceCell order={order} />;
    case 'status':
      return <OrderStatusCell order={order} />;
    case 'tags':
      return <OrderStatusTagsCell order={order} />;
    case 'approvedBy':
      return <ApprovedByCell order={order} />;
    case 'statusBy':
      return <StatusByCell order={order} />;
    case 'tier':
      return <TierCell {...context} />;
    case 'assigned':
      return (
        row.assigned_user?.full_name ?? (
          <span className={classes.dim}>{t('upsellStatus.noAssignedUser')}</span>
        )
      );
    case 'action':
      return <OrderMoveCell {...context} />;
    default:
      return null;
  }
}

function TierCell({ row, t, followUpReasonLabel }: OrderCellContext) {
  const isNew = row.customer_tier === 'new';
  const followUp = row.open_followup;
  return (
    <>
      <CellBadge color={isNew ? 'teal' : 'blue'}>
        {t(isNew ? 'upsellStatus.customerTierNew' : 'upsellStatus.customerTierOld')}
      </CellBadge>
      {followUp ? (
        <>
          <span className={classes.line}>{followUpReasonLabel(followUp.reason, t)}</span>
          <span className={`${classes.line} ${classes.dim}`}>{formatBnDate(followUp.due_at)}</span>
        </>
      ) : (
        <span className={`${classes.line} ${classes.dim}`}>{t('upsellStatus.noOpenFollowUp')}</span>
      )}
    </>
  );
}
