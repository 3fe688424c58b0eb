import { Badge, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { formatMoment } from '../../../../../common/office/values/dates';
import { type PurchaseOrderDetail, purchasingQueries } from '../../../../api/stock/purchasing';
import { useAuthStore } from '../../../../frame/session';
import { ExactFigure } from '../../../../shared/catalogue/ExactFigure';
import { PurchasingModal } from '../shared/PurchasingModal';
import { EditOrderModal } from './EditOrderModal';
import { OrderActions } from './OrderActions';
import { OrderLineTable } from './OrderLineTable';
import { ORDER_COLORS } from './orderColors';
import classes from './orders.module.css';
import { ReceiveGoods } from './ReceiveGoods';

interface OrderModalProps {
  id: number;
  opened: boolean;
  onClose: () => void;
}

/** A purchase order, including the form to receive its goods. */
export function OrderModal({ id, opened, onClose }: OrderModalProps) {
  const { t } = useTranslation();
  const order = useQuery({ ...purchasingQueries.order(id), enabled: opened });
  const content = useRef<HTMLDivElement>(null);
  const [isEditing, setIsEditing] = useState(false);

  // The clicked button unmounts when the status changes. Without a focus, Tab would leave the dialog.
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the status changes
  useEffect(() => {
    if (document.activeElement === document.body) content.current?.focus();
  }, [order.data?.status]);

  return (
    <PurchasingModal
      opened={opened}
      onClose={onClose}
      // While editing, Escape only closes the form on top.
      closeOnEscape={!isEditing}
      size={960}
      // Keeps the entered quantities of a delivery while closed.
      keepMounted
      title={
        order.data ? (
          <bdi>
            {order.data.po_no} · {order.data.supplier_name}
          </bdi>
        ) : (
          t('inventory.purchasing.poNo')
        )
      }
    >
      {/* Takes the initial focus, or the close button would show a focus ring. */}
      <div ref={content} data-autofocus tabIndex={-1} className={classes.detail}>
        <Loaded query={order}>
          {(found) => <OrderContent order={found} isEditing={isEditing} onEditing={setIsEditing} />}
        </Loaded>
      </div>
    </PurchasingModal>
  );
}

interface OrderContentProps {
  order: PurchaseOrderDetail;
  isEditing: boolean;
  onEditing: (isEditing: boolean) => void;
}

function OrderContent({ order, isEditing, onEditing }: OrderContentProps) {
  const { t } = useTranslation();
  const canAdjust = useAuthStore(({ permissions }) => permissions.has('feature.adjust_stock'));
  return (
    <>
      <div className={classes.facts}>
        <Badge color={ORDER_COLORS[order.status]}>
          {t(`inventory.purchasing.statusLabel.${order.status}`)}
        </Badge>
        <span>
          {t('inventory.purchasing.total')}: <ExactFigure value={order.total_cost} strong />
        </span>
        {order.expected_date && (
          <Text span size="sm" c="dimmed">
            {t('inventory.purchasing.expected')}: <bdi dir="ltr">{order.expected_date}</bdi>
          </Text>
        )}
      </div>
      {order.note && (
        <Text size="sm" c="dimmed" dir="auto" w="fit-content">
          {order.note}
        </Text>
      )}
      {canAdjust ? <ReceiveGoods order={order} /> : <OrderLineTable lines={order.lines} />}
      <div className={classes.foot}>
        {order.receipts.length > 0 && (
          <div>
            <Text fw={600} size="sm">
              {t('inventory.purchasing.receipts')}
            </Text>
            {order.receipts.map(({ id, received_at, warehouse_code, note }) => (
              <Text key={id} size="sm" c="dimmed">
                <bdi>{formatMoment(received_at)}</bdi> · <bdi>{warehouse_code}</bdi>
                {note && (
                  <>
                    {' · '}
                    <bdi>{note}</bdi>
                  </>
                )}
              </Text>
            ))}
          </div>
        )}
        <OrderActions order={order} onEdit={() => onEditing(true)} />
      </div>
      {/* Stays open if a colleague completes the order meanwhile, and shows that as an error. */}
      <EditOrderModal order={order} opened={isEditing} onClose={() => onEditing(false)} />
    </>
  );
}
