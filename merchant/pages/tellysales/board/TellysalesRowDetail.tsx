import { Skeleton } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { formatMoment } from '../../../../common/office/values/dates';
import { type TellysalesRow, tellysalesQueries } from '../../../api/sales/telesales';
import { OrderHistory } from '../../../shared/salesBoards/OrderHistory';
import { personName } from '../../../shared/salesBoards/queueColumns';
import { RowFact } from '../../../shared/salesBoards/RowFact';
import { RowNotes } from '../../../shared/salesBoards/RowNotes';
import classes from '../../../shared/salesBoards/rowDetail.module.css';
import { TakeOrderButton } from '../../../shared/salesBoards/TakeOrderButton';

/** Details for a call: a customer with their orders, or a lead. */
export function TellysalesRowDetail({ row }: { row: TellysalesRow }) {
  const { t } = useTranslation();
  const detail = useQuery(tellysalesQueries.detail({ type: row.target_type, id: row.id }));
  return (
    <div className={classes.detail}>
      <Loaded query={detail} skeleton={<Skeleton height={row.order ? 220 : 36} />}>
        {(target) => {
          const assigned = target.assigned_user && (
            <span>{t('tellysales.assignedTo', { name: personName(target.assigned_user) })}</span>
          );
          if (target.target_type === 'lead') {
            return (
              <div className={classes.head}>
                <RowFact label={t('tellysales.columnSubStatus')}>{target.sub_status}</RowFact>
                <RowFact label={t('tellysales.columnSource')}>{target.source || '—'}</RowFact>
                {target.address && <RowFact label={t('tellysales.address')}>{target.address}</RowFact>}
                {assigned}
                <RowFact label={t('tellysales.createdAt')}>{formatMoment(target.created_at)}</RowFact>
                <div className={classes.actions}>
                  <TakeOrderButton
                    customer={{
                      phone: row.primary_phone ?? '',
                      shipName: row.full_name,
                      shipAddress: row.address ?? '',
                    }}
                  />
                </div>
              </div>
            );
          }
          return (
            <div className={classes.detail}>
              <div className={classes.head}>
                <RowFact label={t('tellysales.tierLabel')}>
                  {t(target.customer_tier === 'new' ? 'tellysales.tier.new' : 'tellysales.tier.old')}
                </RowFact>
                <span>{t('tellysales.deliveredCount', { count: target.delivered_order_count })}</span>
                {assigned}
                <div className={classes.actions}>
                  <TakeOrderButton contactId={row.id} />
                </div>
              </div>
              <div className={classes.columns}>
                {row.order && <RowNotes order={row.order} />}
                <OrderHistory
                  title={t('tellysales.orderHistory')}
                  headings={{
                    invoice: t('tellysales.columnLatestOrder'),
                    status: t('tellysales.orderStatus'),
                    amount: t('tellysales.orderTotal'),
                    time: t('tellysales.placedAt'),
                  }}
                  orders={target.order_history}
                  formatTime={formatMoment}
                />
              </div>
            </div>
          );
        }}
      </Loaded>
    </div>
  );
}
