import IconMessage from '@tabler/icons-react/icons/IconMessage';
import IconPhone from '@tabler/icons-react/icons/IconPhone';
import { type ReactNode, use } from 'react';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../common/office/Ltr';
import { statusDefinitionLabel } from '../../../api/sales/statusDefinitions';
import type { TellysalesRow } from '../../../api/sales/telesales';
import { i18n } from '../../../frame/i18n';
import { CellBadge, EmptyCell } from '../../../shared/cells/CellBadge';
import cells from '../../../shared/cells/cells.module.css';
import { OrderDateCell } from '../../../shared/cells/OrderDateCell';
import {
  AssigneeCell,
  ORDER_ON_PHONE,
  queueColumns,
  renderQueueOrderCell,
} from '../../../shared/salesBoards/queueCells';
import { TellysalesRowActions } from './TellysalesRowActions';
import classes from './tellysalesCells.module.css';

const columnsWith = (phone: Parameters<typeof queueColumns>[0]['phone']) =>
  queueColumns<TellysalesRow>({
    cell: renderTellysalesCell,
    controls: ['status', 'assigned', 'action'],
    phone: { ...phone, action: [4, 'start'] },
  });

const CONTACT_COLUMNS = columnsWith(ORDER_ON_PHONE);
const LEAD_COLUMNS = columnsWith({ customer: [1, 'start'], status: [1, 'end'] });

/** Who may not assign or send has no use for the columns of these rights. */
export const tellysalesColumns = (isLeads: boolean, rights: { canAssign: boolean; canSend: boolean }) =>
  (isLeads ? LEAD_COLUMNS : CONTACT_COLUMNS).filter(
    ({ key }) => (rights.canAssign || key !== 'assigned') && (rights.canSend || key !== 'action'),
  );

function renderTellysalesCell(column: string, row: TellysalesRow, index: number): ReactNode {
  switch (column) {
    case 'assigned':
      return <AssigneeCell user={row.assigned_user} none={i18n.t('tellysales.filterUnassigned')} />;
    case 'tier':
      return row.customer_tier ? <TierCell tier={row.customer_tier} /> : <Never row={row} />;
    case 'action':
      return <TellysalesOutreachCell row={row} />;
    default:
      return row.order ? renderQueueOrderCell(column, row.order, index) : renderOwnCell(column, row, index);
  }
}

/** Of a lead, or of a contact without an order. */
function renderOwnCell(column: string, row: TellysalesRow, index: number): ReactNode {
  switch (column) {
    case 'serial':
      return <span className={cells.dim}>{index + 1}</span>;
    case 'customer':
      return <PersonCell row={row} />;
    case 'createDate':
      return row.created_at ? <OrderDateCell date={row.created_at} /> : <EmptyCell />;
    case 'source':
      return row.source ? (
        <CellBadge color={row.source === 'campaign' ? 'grape' : 'gray'} title={row.source}>
          {row.source}
        </CellBadge>
      ) : (
        <Never row={row} />
      );
    case 'status':
      return row.target_type === 'lead' ? <LeadStatusSelect row={row} /> : <EmptyCell />;
    default:
      return <Never row={row} />;
  }
}

const Never = ({ row }: { row: TellysalesRow }) =>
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

/** What came of the talk with a lead. */
function LeadStatusSelect({ row }: { row: TellysalesRow }) {
  const { t } = useTranslation();
  const { leadStatuses, leadChange, onLeadStatus } = use(TellysalesRowActions);
  const known = row.sub_status ?? '';
  const shown = leadChange?.id === row.id ? leadChange.subStatus : known;
  const isListed = leadStatuses.some(({ code }) => code === shown);
  return (
    <select
      className={classes.status}
      aria-label={`${t('tellysales.changeSubStatus')}: ${row.full_name || row.primary_phone}`}
      value={shown}
      disabled={leadChange !== undefined}
      onChange={({ currentTarget: { value } }) => {
        if (value !== known) onLeadStatus({ id: row.id, subStatus: value });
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
        // On a quick line the first click of a double click has its answer before the second.
        onClick={(event) => event.detail < 2 && onCall(target)}
      >
        <IconPhone size={18} stroke={1.6} />
        {t('tellysales.call')}
      </button>
    </span>
  );
}
