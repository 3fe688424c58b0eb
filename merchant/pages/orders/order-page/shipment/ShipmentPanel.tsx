import { Anchor, Badge, Select, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { PageCard } from '../../../../../common/office/PageCard';
import type { Order } from '../../../../api/orders/orders';
import { type Shipment, shipmentQueries, shipmentStatusColor } from '../../../../api/orders/shipments';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { BookingForm } from './BookingForm';
import { CurrentShipment } from './CurrentShipment';

interface ShipmentPanelProps {
  order: Pick<Order, 'id' | 'items'>;
  hasUnsavedPrice: boolean;
}

/** Books a courier for the order, and shows the status of its parcels. */
export function ShipmentPanel({ order, hasUnsavedPrice }: ShipmentPanelProps) {
  const { t } = useTranslation();
  const [chosenId, setChosenId] = useState<number | null>(null);
  const { data: shipments, error, refetch } = useQuery(shipmentQueries.ofOrder(order.id));
  const shipment = useShipment(chosenId ?? shipments?.[0]?.id, shipments);

  return (
    <PageCard
      title={t('shipping.title')}
      end={
        <>
          {shipment && <Badge color={shipmentStatusColor(shipment.status)}>{shipment.status}</Badge>}
          <ShowIfPermitted code="feature.courier_management">
            <Anchor component={Link} to="/settings/couriers" size="sm">
              {t('shipping.manageCouriers')}
            </Anchor>
          </ShowIfPermitted>
        </>
      }
    >
      <Stack>
        <FailureAlert error={error} onRetry={() => void refetch()} />
        <ShowIfPermitted code="action.order.ship">
          <BookingForm orderId={order.id} hasUnsavedPrice={hasUnsavedPrice} onBooked={setChosenId} />
        </ShowIfPermitted>
        {shipments && shipments.length > 1 && (
          <Select
            label={t('shipping.selectShipment')}
            allowDeselect={false}
            data={shipments.map(({ id, awb_no, status }) => ({
              value: id,
              label: `#${id} · ${awb_no || '—'} · ${status}`,
            }))}
            value={shipment?.id ?? null}
            onChange={setChosenId}
          />
        )}
        {shipments?.length === 0 && (
          <Text size="sm" c="dimmed">
            {t('shipping.noShipments')}
          </Text>
        )}
        {shipment && <CurrentShipment orderId={order.id} shipment={shipment} items={order.items ?? []} />}
      </Stack>
    </PageCard>
  );
}

/** The details of a shipment, or its entry in the list until they are loaded. */
function useShipment(id: number | undefined, shipments: readonly Shipment[] = []): Shipment | undefined {
  const { data } = useQuery({ ...shipmentQueries.detail(id ?? 0), enabled: id !== undefined });
  return data ?? shipments.find((shipment) => shipment.id === id);
}
