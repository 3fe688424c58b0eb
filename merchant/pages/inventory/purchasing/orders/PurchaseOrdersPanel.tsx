import { Badge, Button, Card, Select } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { DataTable } from '../../../../../common/office/table/DataTable';
import { ListMessage } from '../../../../../common/office/table/ListMessage';
import { useDialogFor } from '../../../../../common/office/useDialogFor';
import {
  PURCHASE_ORDER_STATUSES,
  type PurchaseOrderRow,
  type PurchaseOrderStatus,
  purchasingQueries,
} from '../../../../api/stock/purchasing';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { ExactFigure } from '../../../../shared/catalogue/ExactFigure';
import classes from '../purchasing.module.css';
import { ShowMore } from '../shared/ShowMore';
import { OrderModal } from './OrderModal';
import { ORDER_COLORS } from './orderColors';

/** List of purchase orders. */
export function PurchaseOrdersPanel({ onNew }: { onNew: () => void }) {
  const { t } = useTranslation();
  const [status, setStatus] = useState<PurchaseOrderStatus | null>(null);
  const [offset, setOffset] = useState(0);
  const dialog = useDialogFor<number>();
  /** Ids of all opened orders. Their dialogs stay mounted, to keep the entered quantities of a delivery. */
  const [seen, setSeen] = useState<readonly number[]>([]);
  const orders = useQuery({ ...purchasingQueries.orders(status, offset), placeholderData: keepPreviousData });

  function choose(chosen: PurchaseOrderStatus | null) {
    setStatus(chosen);
    setOffset(0);
  }

  function open(id: number) {
    dialog.open(id);
    if (!seen.includes(id)) setSeen([...seen, id]);
  }

  const newOrder = (variant: 'filled' | 'default') => (
    <ShowIfPermitted code="feature.purchase">
      <Button variant={variant} leftSection={<IconPlus size={16} stroke={1.6} />} onClick={onNew}>
        {t('inventory.purchasing.newPo')}
      </Button>
    </ShowIfPermitted>
  );

  return (
    <Card padding={0} className={classes.list}>
      <div className={classes.bar}>
        <Select
          clearable
          aria-label={t('inventory.purchasing.status')}
          placeholder={t('inventory.purchasing.filterAll')}
          data={PURCHASE_ORDER_STATUSES.map((value) => ({
            value,
            label: t(`inventory.purchasing.statusLabel.${value}`),
          }))}
          value={status}
          onChange={choose}
        />
        <div className={classes.end}>{newOrder('filled')}</div>
      </div>
      <Loaded query={orders}>
        {(page) => (
          <>
            {page.results.length === 0 ? (
              <ListMessage
                kind="empty"
                text={t('inventory.purchasing.noOrders')}
                action={
                  status ? (
                    <Button onClick={() => choose(null)}>{t('inventory.purchasing.filterAll')}</Button>
                  ) : (
                    newOrder('default')
                  )
                }
              />
            ) : (
              <OrderTable orders={page.results} onOpen={open} />
            )}
            <ShowMore page={page} offset={offset} onOffset={setOffset} />
          </>
        )}
      </Loaded>
      {seen.map((id) => (
        <OrderModal key={id} id={id} opened={dialog.opened && id === dialog.row} onClose={dialog.onClose} />
      ))}
    </Card>
  );
}

interface OrderTableProps {
  orders: readonly PurchaseOrderRow[];
  onOpen: (id: number) => void;
}

function OrderTable({ orders, onOpen }: OrderTableProps) {
  const { t } = useTranslation();
  return (
    <DataTable<PurchaseOrderRow>
      rows={orders}
      minWidth={860}
      striped={false}
      columns={[
        {
          head: t('inventory.purchasing.poNo'),
          phone: [2, 'start'],
          cell: ({ po_no }) => <bdi dir="ltr">{po_no}</bdi>,
        },
        {
          head: t('inventory.purchasing.supplier'),
          phone: [1, 'start'],
          cell: ({ supplier_name }) => <bdi className={classes.name}>{supplier_name}</bdi>,
        },
        {
          head: t('inventory.purchasing.status'),
          phone: [2, 'end'],
          cell: ({ status }) => (
            <Badge color={ORDER_COLORS[status]} miw="max-content">
              {t(`inventory.purchasing.statusLabel.${status}`)}
            </Badge>
          ),
        },
        {
          head: t('inventory.purchasing.ordered'),
          phone: [3, 'start', 'named'],
          end: true,
          cell: ({ qty_ordered }) => Number(qty_ordered),
        },
        {
          head: t('inventory.purchasing.received'),
          phone: [3, 'next', 'named'],
          end: true,
          cell: ({ qty_received }) => Number(qty_received),
        },
        {
          head: t('inventory.purchasing.total'),
          phone: [1, 'end'],
          end: true,
          cell: ({ total_cost }) => <ExactFigure value={total_cost} strong />,
        },
        {
          head: '',
          phone: [3, 'end'],
          end: true,
          cell: ({ id }) => (
            <Button size="xs" onClick={() => onOpen(id)}>
              {t('inventory.purchasing.open')}
            </Button>
          ),
        },
      ]}
    />
  );
}
