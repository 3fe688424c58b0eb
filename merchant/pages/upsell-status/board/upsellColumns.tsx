import { useTranslation } from 'react-i18next';
import { formatBnDate } from '../../../../common/office/values/dates';
import { formatFollowUpReason } from '../../../api/inbox/followUps';
import type { UpsellRow } from '../../../api/sales/upsellStatus';
import { i18n } from '../../../frame/i18n';
import { CellBadge } from '../../../shared/cells/CellBadge';
import cells from '../../../shared/cells/cells.module.css';
import {
  AssigneeCell,
  ORDER_ON_PHONE,
  queueColumns,
  renderQueueOrderCell,
} from '../../../shared/salesBoards/queueCells';
import { MoveCell } from './MoveCell';

export const UPSELL_COLUMNS = queueColumns<UpsellRow>({
  cell: renderUpsellStatusCell,
  controls: ['action'],
  phone: ORDER_ON_PHONE,
});

function renderUpsellStatusCell(column: string, row: UpsellRow, index: number) {
  switch (column) {
    case 'assigned':
      return <AssigneeCell user={row.assigned_user} none={i18n.t('upsellStatus.noAssignedUser')} />;
    case 'tier':
      return <TierCell row={row} />;
    case 'action':
      return <MoveCell row={row} />;
    default:
      return renderQueueOrderCell(column, row.order, index);
  }
}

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
