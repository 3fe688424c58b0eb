import { Card, NativeSelect } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ColumnSettingsPopover } from '../../../../common/office/table/ColumnSettingsPopover';
import { ListTable } from '../../../../common/office/table/ListTable';
import { useColumns } from '../../../../common/office/table/useColumns';
import { useListAddress } from '../../../../common/office/table/useListAddress';
import { usePagedList } from '../../../../common/office/table/usePagedList';
import { crossSellQueries } from '../../../api/staff/crossSell';
import { OrderCellModalProvider } from '../../../shared/cells/OrderCellModal';
import { QueueFilterBar } from '../../../shared/orders/QueueFilterBar';
import { BoardSearch } from '../../../shared/table/BoardSearch';
import board from '../../../shared/table/board.module.css';
import toolbar from '../../../shared/table/toolbar.module.css';
import { CROSS_SELL_TABLE_COLUMNS } from './crossSellColumns';
import { CROSS_SELL_START, countFilters, listFilters } from './crossSellView';
import { CrossSellDetailDrawer } from './detail/CrossSellDetailDrawer';
import { EmployeePills } from './EmployeePills';

interface CrossSellOrdersProps {
  filtersShown: boolean;
  onShowFilters(shown: boolean): void;
}

export function CrossSellOrders({ filtersShown, onShowFilters }: CrossSellOrdersProps) {
  const { t } = useTranslation();
  const address = useListAddress(CROSS_SELL_START);
  const { view, filter, set } = address;
  const columns = useColumns('cross-sell', CROSS_SELL_TABLE_COLUMNS);
  const [opened, setOpened] = useState<number | null>(null);
  const { data: counts } = useQuery({
    ...crossSellQueries.employeeCounts(countFilters(filter)),
    placeholderData: keepPreviousData,
  });
  const counted = counts?.[view.employee || 'all'];
  const list = usePagedList(
    address,
    ({ cursor, size }) => crossSellQueries.list({ ...listFilters(filter), page_size: size, cursor }),
    counted,
  );

  return (
    <>
      <div className={toolbar.toolbar}>
        <BoardSearch
          label={t('crossSell.searchPlaceholder')}
          value={view.q}
          onChange={(q) => set({ q })}
          count={counted ?? list.rows.length}
          filtersShown={filtersShown}
          filtersLabel={t('orders.filters')}
          onToggleFilters={() => onShowFilters(!filtersShown)}
        />
        <div className={toolbar.settings}>
          <ColumnSettingsPopover columns={columns} />
        </div>
      </div>
      {filtersShown && (
        <Card padding="md" mb="sm">
          <QueueFilterBar
            value={view}
            onChange={set}
            onClear={address.clear}
            extras={
              <>
                <NativeSelect
                  label={t('crossSell.filterClassification')}
                  value={view.classification}
                  onChange={(event) => set({ classification: event.currentTarget.value })}
                  data={[
                    { value: '', label: t('crossSell.classificationAll') },
                    { value: 'real', label: t('crossSell.classificationReal') },
                    { value: 'fraud_flagged', label: t('crossSell.classificationFraudFlagged') },
                  ]}
                />
                <NativeSelect
                  label={t('crossSell.filterStatus')}
                  value={view.status}
                  onChange={(event) => set({ status: event.currentTarget.value })}
                  data={[
                    { value: '', label: t('crossSell.statusAll') },
                    { value: 'delivered', label: t('crossSell.statusDelivered') },
                    { value: 'cancelled', label: t('crossSell.statusCancelled') },
                    { value: 'returned', label: t('crossSell.statusReturned') },
                  ]}
                />
              </>
            }
          />
        </Card>
      )}
      <Card padding={0} className={board.board}>
        <EmployeePills
          counts={counts ?? {}}
          value={view.employee}
          onChange={(employee) => set({ employee })}
        />
        <OrderCellModalProvider>
          <ListTable
            list={list}
            columns={columns}
            rowName={({ invoice_no, id }) => invoice_no || `#${id}`}
            texts={{ empty: t('crossSell.empty'), many: 'orders' }}
            onOpen={({ id }) => setOpened(id)}
          />
        </OrderCellModalProvider>
      </Card>
      <CrossSellDetailDrawer orderId={opened} onClose={() => setOpened(null)} />
    </>
  );
}
