import { Button, Select, SimpleGrid, Stack, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { isValidAmount } from '../../../../../common/office/values/amounts';
import { createOrderReturn, RETURN_REASON_CODES } from '../../../../api/payments';
import { listOrderShipments, shippingKeys } from '../../../../api/shipments';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { touchedByReturns } from '../touched';

interface StartReturnFormProps {
  orderId: number;
  onStarted: (returnId: number) => void;
  /** Null takes back what was reported before. */
  onFailure: (message: string | null) => void;
}

/** Announces that the parcel comes back, why, and what the courier charges for it. */
export function StartReturnForm({ orderId, onStarted, onFailure }: StartReturnFormProps) {
  const { t } = useTranslation();
  const [reason, setReason] = useState<string | null>('wrong_size');
  const [shipmentId, setShipmentId] = useState<number | null>(null);
  const [charge, setCharge] = useState('0.0000');
  const [note, setNote] = useState('');
  const { data: shipments = [] } = useQuery({
    queryKey: shippingKeys.orderShipments(orderId),
    queryFn: () => listOrderShipments(orderId),
  });

  const { mutate, isPending } = useSentChange(
    () =>
      createOrderReturn(orderId, {
        reason_code: reason ?? 'other',
        courier_charge: charge.trim() || '0.0000',
        shipment_id: shipmentId ?? undefined,
        reason_note: note.trim() || undefined,
      }),
    {
      touches: touchedByReturns(orderId),
      onFailure,
      onDone({ id }) {
        setNote('');
        onStarted(id);
      },
    },
  );

  return (
    <Stack gap="sm">
      <Text size="sm" fw={600}>
        {t('returns.initiate')}
      </Text>
      <Select
        label={t('returns.reasonCode')}
        data={RETURN_REASON_CODES.map((code) => ({ value: code, label: t(`returns.reasons.${code}`) }))}
        value={reason}
        onChange={setReason}
      />
      <SimpleGrid cols={2} spacing="sm">
        <Select
          clearable
          label={t('returns.shipment')}
          placeholder={t('returns.optionalShipment')}
          data={shipments.map(({ id, awb_no, status }) => ({
            value: id,
            label: `#${id} · ${awb_no || status}`,
          }))}
          value={shipmentId}
          onChange={setShipmentId}
        />
        <TextInput
          label={t('returns.courierCharge')}
          inputMode="decimal"
          value={charge}
          onChange={(event) => setCharge(event.currentTarget.value)}
        />
      </SimpleGrid>
      <TextInput
        label={t('returns.reasonNote')}
        value={note}
        onChange={(event) => setNote(event.currentTarget.value)}
      />
      <ShowIfPermitted
        code="action.order.return"
        fallback={
          <Text size="sm" c="dimmed">
            {t('returns.noPermission')}
          </Text>
        }
      >
        <Button
          variant="light"
          color="orange"
          disabled={!reason || !isValidAmount(charge.trim() || '0')}
          loading={isPending}
          onClick={() => mutate()}
        >
          {t('returns.startReturn')}
        </Button>
      </ShowIfPermitted>
    </Stack>
  );
}
