import { Anchor, Badge, Button, Group, Stack, Text, Title } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { externalHref } from '../../../../../common/addresses/links';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { FactLine } from '../../../../../common/office/FactLine';
import { formatBnDateTime } from '../../../../../common/office/values/dates';
import type { OrderItem } from '../../../../api/orders/orders';
import { type Shipment, shipmentChanges, shipmentStatusColor } from '../../../../api/orders/shipments';
import { CourierItemsTable } from './CourierItemsTable';
import { TrackingTable } from './TrackingTable';

interface CurrentShipmentProps {
  orderId: number;
  shipment: Shipment;
  items: readonly OrderItem[];
}

export function CurrentShipment({ orderId, shipment, items }: CurrentShipmentProps) {
  const { t } = useTranslation();
  const sync = useChange(shipmentChanges.sync);
  return (
    <Stack>
      <Stack gap={6}>
        <Group justify="space-between" gap="xs">
          <Text size="sm" fw={600}>
            {t('shipping.currentShipment')}
          </Text>
          <Button
            size="xs"
            loading={sync.isPending}
            onClick={() => sync.press({ id: shipment.id, order_id: orderId })}
          >
            {t('shipping.refreshTracking')}
          </Button>
        </Group>
        <FailureAlert error={sync.error} />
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
