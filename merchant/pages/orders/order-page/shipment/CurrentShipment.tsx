import { Anchor, Badge, Button, Group, Stack, Text, Title } from '@mantine/core';
import { useQueryClient } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { externalHref } from '../../../../../common/links';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { FactLine } from '../../../../../common/office/FactLine';
import { formatBnDateTime } from '../../../../../common/office/values/dates';
import { type OrderItem, orderKeys } from '../../../../api/orders';
import { type Shipment, shipmentStatusColor, shippingKeys, syncShipment } from '../../../../api/shipments';
import { CourierItemsTable } from './CourierItemsTable';
import { TrackingTable } from './TrackingTable';

interface CurrentShipmentProps {
  orderId: number;
  shipment: Shipment;
  items: readonly OrderItem[];
  /** Null takes back what was reported before. */
  onFailure: (message: string | null) => void;
}

export function CurrentShipment({ orderId, shipment, items, onFailure }: CurrentShipmentProps) {
  const { t } = useTranslation();
  return (
    <Stack>
      <Stack gap={6}>
        <Group justify="space-between" gap="xs">
          <Text size="sm" fw={600}>
            {t('shipping.currentShipment')}
          </Text>
          <RefreshButton orderId={orderId} shipmentId={shipment.id} onFailure={onFailure} />
        </Group>
        <ShipmentFacts shipment={shipment} />
      </Stack>
      {items.length > 0 && <CourierItemsTable items={items} />}
      <Stack gap={6}>
        <Title order={3} size="sm">
          {t('shipping.trackingEvents')}
        </Title>
        <TrackingTable events={shipment.tracking_events ?? []} />
      </Stack>
    </Stack>
  );
}

function RefreshButton({
  orderId,
  shipmentId,
  onFailure,
}: Pick<CurrentShipmentProps, 'orderId' | 'onFailure'> & { shipmentId: number }) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const { mutate, isPending } = useSentChange(
    async () => {
      const { shipment } = await syncShipment(shipmentId);
      if (shipment) queryClient.setQueryData(shippingKeys.shipment(shipment.id), shipment);
    },
    { touches: [shippingKeys.orderShipments(orderId), orderKeys.detail(orderId)], onFailure },
  );
  return (
    <Button size="xs" loading={isPending} onClick={() => mutate()}>
      {t('shipping.refreshTracking')}
    </Button>
  );
}

function ShipmentFacts({ shipment }: { shipment: Shipment }) {
  const { t } = useTranslation();
  const { courier_name: name, adapter_code: adapter } = shipment;
  const label = externalHref(shipment.label_url);
  return (
    <>
      <FactLine label={t('shipping.awb')}>
        <b>{shipment.awb_no || '—'}</b>
      </FactLine>
      <FactLine label={t('shipping.courier')}>
        {name && adapter ? `${name} (${adapter})` : name || adapter || '—'}
      </FactLine>
      <FactLine label={t('shipping.adapter')}>{adapter || '—'}</FactLine>
      <FactLine label={t('shipping.status')}>
        <Badge color={shipmentStatusColor(shipment.status)}>{shipment.status}</Badge>
      </FactLine>
      <FactLine label={t('shipping.label')}>
        {label ? (
          <Anchor href={label} target="_blank" rel="noreferrer" inherit>
            {t('shipping.openLabel')}
          </Anchor>
        ) : (
          '—'
        )}
      </FactLine>
      <FactLine label={t('shipping.codAmount')}>{shipment.cod_amount}</FactLine>
      <FactLine label={t('shipping.lastSync')}>{formatBnDateTime(shipment.last_sync_at)}</FactLine>
    </>
  );
}
