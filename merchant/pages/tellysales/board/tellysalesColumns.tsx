import IconMessage from '@tabler/icons-react/icons/IconMessage';
import IconPhone from '@tabler/icons-react/icons/IconPhone';
import { type ReactNode, use } from 'react';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../common/office/Ltr';
import type { ListColumn } from '../../../../common/office/table/list';
import { statusDefinitionLabel } from '../../../api/sales/statusDefinitions';
import type { TellysalesRow } from '../../../api/sales/telesales';
import { i18n } from '../../../frame/i18n';
import { CellBadge, EmptyCell } from '../../../shared/cells/CellBadge';
import cells from '../../../shared/cells/cells.module.css';
import { OrderDateCell } from '../../../shared/cells/OrderDateCell';
import {
  AssigneeCell,
  column,
  type QueueColumn,
  queueColumns,
} from '../../../shared/salesBoards/queueColumns';
import { TellysalesRowActions } from './TellysalesRowActions';
import classes from './tellysalesCells.module.css';

/** Cells for leads and for contacts without an order, instead of the order's cells. */
const CELLS_WITHOUT_ORDER: Partial<Record<QueueColumn, (row: TellysalesRow, index: number) => ReactNode>> = {
  serial: (_, index) => <span className={cells.dim}>{index + 1}</span>,
  customer: (row) => <PersonCell row={row} />,
  createDate: ({ created_at }) => <OrderDateCell date={created_at} />,
  source: (row) =>
    row.source ? (
      <CellBadge color={row.source === 'campaign' ? 'grape' : 'gray'} title={row.source}>
        {row.source}
      </CellBadge>
    ) : (
      <NeverContacted row={row} />
    ),
  status: (row) => (row.target_type === 'lead' ? <LeadStatusSelect row={row} /> : <EmptyCell />),
};

const orderColumns = (...names: readonly QueueColumn[]) =>
  queueColumns(...names).map(({ cell, ...column }) => ({
    ...column,
    cell: (row: TellysalesRow, place: number, index: number) =>
      row.order
        ? cell(row.order, place, index)
        : (CELLS_WITHOUT_ORDER[column.key]?.(row, index) ?? <NeverContacted row={row} />),
    holdsControls: column.key === 'status',
  }));

const CONTACT_COLUMNS: readonly ListColumn<TellysalesRow>[] = [
  ...orderColumns('serial', 'createDate', 'updatedDate', 'invoice', 'customer'),
  column(
    'assigned',
    'upsellStatus.columnAssignedUser',
    100,
    ({ assigned_user }) => <AssigneeCell user={assigned_user} none={i18n.t('tellysales.filterUnassigned')} />,
    { holdsControls: true },
  ),
  ...orderColumns('notes', 'products', 'total', 'shippingNote', 'source'),
  ...orderColumns('status', 'tags', 'approvedBy', 'statusBy'),
  column('tier', 'upsellStatus.columnCustomerTier', 130, (row) =>
    row.customer_tier ? <TierCell tier={row.customer_tier} /> : <NeverContacted row={row} />,
  ),
  column('action', 'orders.action', 112, (row) => <TellysalesOutreachCell row={row} />, {
    holdsControls: true,
    phone: [4, 'start'],
    stays: 'end',
  }),
];

const LEAD_PHONE_LAYOUT: Partial<Record<string, ListColumn<TellysalesRow>['phone']>> = {
  customer: [1, 'start'],
  status: [1, 'end'],
  action: [4, 'start'],
};
const LEAD_COLUMNS = CONTACT_COLUMNS.map((column) => ({ ...column, phone: LEAD_PHONE_LAYOUT[column.key] }));

/** Omits the columns for assigning and sending if the user may not do that. */
export const tellysalesColumns = (isLeads: boolean, rights: { canAssign: boolean; canSend: boolean }) =>
  (isLeads ? LEAD_COLUMNS : CONTACT_COLUMNS).filter(
    ({ key }) => (rights.canAssign || key !== 'assigned') && (rights.canSend || key !== 'action'),
  );

const NeverContacted = ({ row }: { row: TellysalesRow }) =>
  row.target_type === 'lead' ? <span className={classes.never}>—</span> : <EmptyCell />;

function TierCell({ tier }: { tier: 'new' | 'old' }) {
  const { t } = useTranslation();
  return (
    <CellBadge color={tier === 'new' ? 'teal' : 'blue'}>
      {t(tier === 'new' ? 'tellysales.tier.new' : 'tellysales.tier.old')}
    </CellBadge>
  );
}

const PersonCell = ({ row }: { row: TellysalesRow }) => (
  <>
    <b className={`${cells.line} ${cells.typed} ${cells.strong}`} dir="auto" title={row.full_name}>
      {row.full_name || '—'}
    </b>
    <span className={`${cells.line} ${cells.dim}`}>
      <Ltr>{row.primary_phone || '—'}</Ltr>
    </span>
    {row.address && (
      <span className={`${cells.line} ${cells.typed} ${cells.dim}`} dir="auto" title={row.address}>
        {row.address}
      </span>
    )}
  </>
);

/** Select for the result of a call with a lead. */
function LeadStatusSelect({ row }: { row: TellysalesRow }) {
  const { t } = useTranslation();
  const { leadStatuses, chosen, isChangingLead, onLeadStatus } = use(TellysalesRowActions);
  const shown = chosen[row.id] ?? row.sub_status ?? '';
  const isListed = leadStatuses.some(({ code }) => code === shown);
  return (
    <select
      className={classes.status}
      aria-label={`${t('tellysales.changeSubStatus')}: ${row.full_name || row.primary_phone}`}
      value={shown}
      disabled={isChangingLead}
      onChange={({ currentTarget: { value } }) => {
        onLeadStatus({ id: row.id, opened: { sub_status: shown }, edited: { sub_status: value } });
      }}
    >
      {!isListed && <option value={shown}>{shown || '—'}</option>}
      {leadStatuses.map((status) => (
        <option key={status.code} value={status.code}>
          {statusDefinitionLabel(status, t, 'tellysales')}
        </option>
      ))}
    </select>
  );
}

function TellysalesOutreachCell({ row }: { row: TellysalesRow }) {
  const { t } = useTranslation();
  const { onSms, onCall, isCalling } = use(TellysalesRowActions);
  const target = { type: row.target_type, id: row.id };
  return (
    <span className={classes.outreach}>
      <button type="button" className={classes.button} onClick={() => onSms(target)}>
        <IconMessage size={18} stroke={1.6} />
        {t('tellysales.sendSms')}
      </button>
      <button
        type="button"
        className={`${classes.button} ${classes.call}`}
        aria-busy={isCalling}
        disabled={isCalling}
        // Ignores the second click of a double click, as the response to the first one may have arrived already.
        onClick={(event) => event.detail < 2 && onCall(target)}
      >
        <IconPhone size={18} stroke={1.6} />
        {t('tellysales.call')}
      </button>
    </span>
  );
}
