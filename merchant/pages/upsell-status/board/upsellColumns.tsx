import { useTranslation } from 'react-i18next';
import type { ListColumn } from '../../../../common/office/table/list';
import { formatBnDate } from '../../../../common/office/values/dates';
import { formatFollowUpReason } from '../../../api/inbox/followUps';
import type { UpsellRow } from '../../../api/sales/upsellStatus';
import { i18n } from '../../../frame/i18n';
import { CellBadge } from '../../../shared/cells/CellBadge';
import cells from '../../../shared/cells/cells.module.css';
import {
  AssigneeCell,
  column,
  type QueueColumn,
  queueColumns,
} from '../../../shared/salesBoards/queueColumns';
import { MoveCell } from './MoveCell';

const orderColumns = (...names: readonly QueueColumn[]) =>
  queueColumns(...names).map(({ cell, ...column }) => ({
    ...column,
    cell: ({ order }: UpsellRow, place: number, index: number) => cell(order, place, index),
  }));

export const UPSELL_COLUMNS: readonly ListColumn<UpsellRow>[] = [
  ...orderColumns('serial', 'createDate', 'updatedDate', 'invoice', 'customer'),
  column('assigned', 'upsellStatus.columnAssignedUser', 100, ({ assigned_user }) => (
    <AssigneeCell user={assigned_user} none={i18n.t('upsellStatus.noAssignedUser')} />
  )),
  ...orderColumns('notes', 'products', 'total', 'shippingNote', 'source'),
  ...orderColumns('status', 'tags', 'approvedBy', 'statusBy'),
  column('tier', 'upsellStatus.columnCustomerTier', 130, (row) => <TierCell row={row} />),
  column('action', 'orders.action', 112, (row) => <MoveCell row={row} />, {
    holdsControls: true,
    stays: 'end',
  }),
];

function TierCell({ row }: { row: UpsellRow }) {
  const { t } = useTranslation();
  const isNew = row.customer_tier === 'new';
  const followUp = row.open_followup;
  return (
    <>
      <CellBadge color={isNew ? 'teal' : 'blue'}>
        {t(isNew ? 'upsellStatus.customerTierNew' : 'upsellStatus.customerTierOld')}
      </CellBadge>
      {followUp ? (
        <>
          <span className={cells.line}>{formatFollowUpReason(followUp.reason, t)}</span>
          <span className={`${cells.line} ${cells.dim}`}>{formatBnDate(followUp.due_at)}</span>
        </>
      ) : (
        <span className={`${cells.line} ${cells.dim}`}>{t('upsellStatus.noOpenFollowUp')}</span>
      )}
    </>
  );
}
