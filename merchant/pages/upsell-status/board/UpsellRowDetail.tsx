import { Button, Skeleton } from '@mantine/core';
import IconPhoneCall from '@tabler/icons-react/icons/IconPhoneCall';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { formatBnDate } from '../../../../common/office/values/dates';
import { formatFollowUpReason } from '../../../api/inbox/followUps';
import { type UpsellRow, upsellQueries } from '../../../api/sales/upsellStatus';
import { CellBadge } from '../../../shared/cells/CellBadge';
import { HistoryList } from '../../../shared/salesBoards/HistoryList';
import { OrderHistory } from '../../../shared/salesBoards/OrderHistory';
import { personName } from '../../../shared/salesBoards/queueColumns';
import { RowFact } from '../../../shared/salesBoards/RowFact';
import { RowNotes } from '../../../shared/salesBoards/RowNotes';
import classes from '../../../shared/salesBoards/rowDetail.module.css';
import { TakeOrderButton } from '../../../shared/salesBoards/TakeOrderButton';
import { CourtesyCallForm } from './CourtesyCallForm';
import { MoveCell } from './MoveCell';
import moveClasses from './MoveCell.module.css';

/** Details of a row's contact: orders, notes, follow-ups and actions. */
export function UpsellRowDetail({ row }: { row: UpsellRow }) {
  const { t } = useTranslation();
  const detail = useQuery(upsellQueries.detail(row.contact_id));
  const [isPlanning, setIsPlanning] = useState(false);
  return (
    <div className={classes.detail}>
      <div className={moveClasses.wide}>
        <MoveCell row={row} />
      </div>
      <Loaded query={detail} skeleton={<Skeleton height={220} />}>
        {({ customer_tier, delivered_order_count, assigned_user, order_history, follow_ups }) => (
          <div className={classes.detail}>
            <div className={classes.head}>
              <RowFact label={t('upsellStatus.customerTier')}>
                {t(customer_tier === 'new' ? 'upsellStatus.customerTierNew' : 'upsellStatus.customerTierOld')}
              </RowFact>
              <span>{t('upsellStatus.deliveredOrderCount', { count: delivered_order_count })}</span>
              {assigned_user && (
                <span>{t('upsellStatus.assignedTo', { name: personName(assigned_user) })}</span>
              )}
              <div className={classes.actions}>
                {row.customer_tier === 'old' && !isPlanning && (
                  <Button
                    leftSection={<IconPhoneCall size={16} stroke={1.6} />}
                    onClick={() => setIsPlanning(true)}
                  >
                    {t('upsellStatus.scheduleCourtesyCall')}
                  </Button>
                )}
                <TakeOrderButton contactId={row.contact_id} />
              </div>
            </div>
            {isPlanning && (
              <CourtesyCallForm contactId={row.contact_id} onClose={() => setIsPlanning(false)} />
            )}
            <div className={classes.columns}>
              <RowNotes order={row.order} />
              <OrderHistory
                title={t('upsellStatus.orderHistory')}
                headings={{
                  invoice: t('upsellStatus.orderColumnInvoice'),
                  status: t('upsellStatus.orderColumnStatus'),
                  amount: t('upsellStatus.orderColumnAmount'),
                  time: t('upsellStatus.orderColumnPlacedAt'),
                }}
                orders={order_history}
                formatTime={formatBnDate}
              />
              <HistoryList
                title={t('upsellStatus.followUpHistory')}
                columns={[
                  { head: t('upsellStatus.followUpColumnReason'), phone: 1 },
                  { head: t('upsellStatus.followUpColumnDue'), phone: 3 },
                  { head: t('upsellStatus.followUpColumnStatus'), phone: 2 },
                  { head: t('upsellStatus.followUpColumnOutcome'), phone: 4 },
                ]}
                empty={t('upsellStatus.noFollowUpHistory')}
                lines={follow_ups.map(({ id, reason, status, due_at, outcome }) => ({
                  id,
                  cells: [
                    formatFollowUpReason(reason, t),
                    formatBnDate(due_at),
                    <CellBadge key="status" color={status === 'open' ? 'yellow' : 'green'}>
                      {status}
                    </CellBadge>,
                    outcome || '—',
                  ],
                }))}
              />
            </div>
          </div>
        )}
      </Loaded>
    </div>
  );
}
