import { Button, Select, SimpleGrid, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { Fold } from '../../../../../common/office/Fold';
import { NumberField } from '../../../../../common/office/NumberField';
import { isPlainDecimal } from '../../../../../common/office/values/amounts';
import { RETURN_REASON_CODES, returnChanges } from '../../../../api/orders/payments';
import { shipmentQueries } from '../../../../api/orders/shipments';
import { ShowIfPermitted } from '../../../../frame/Gates';

interface StartReturnFormProps {
  orderId: number;
  /** Called on submit, to clear the message about the last return. */
  onStart: () => void;
  onStarted: (returnId: number) => void;
}

/** Starts a return with its reason and the courier's charge. */
export function StartReturnForm({ orderId, onStart, onStarted }: StartReturnFormProps) {
  const { t } = useTranslation();
  const [reason, setReason] = useState<string | null>('wrong_size');
  const [shipmentId, setShipmentId] = useState<number | null>(null);
  const [charge, setCharge] = useState('0.0000');
  const [note, setNote] = useState('');
  const shipments = useQuery(shipmentQueries.ofOrder(orderId));

  const { press, isPending, error } = useChange(returnChanges.create, {
    isForm: true,
    onDone({ id }) {
      setNote('');
      onStarted(id);
    },
  });
  function start() {
    onStart();
    press({
      order_id: orderId,
      reason_code: reason ?? 'other',
      courier_charge: charge.trim() || '0.0000',
      shipment_id: shipmentId ?? undefined,
      reason_note: note.trim() || undefined,
    });
  }

  return (
    <Fold title={t('returns.initiate')}>
      <SimpleGrid cols={{ base: 1, xs: 2 }} spacing="sm" verticalSpacing="sm">
        <Select
          label={t('returns.reasonCode')}
          data={RETURN_REASON_CODES.map((code) => ({ value: code, label: t(`returns.reasons.${code}`) }))}
          value={reason}
          onChange={setReason}
        />
        <Select
          clearable
          label={t('returns.shipment')}
          placeholder={t('returns.optionalShipment')}
          data={(shipments.data ?? []).map(({ id, awb_no, status }) => ({
            value: id,
            label: `#${id} · ${awb_no || status}`,
          }))}
          value={shipmentId}
          onChange={setShipmentId}
        />
        <NumberField label={t('returns.courierCharge')} value={charge} onChange={setCharge} />
        <TextInput
          label={t('returns.reasonNote')}
          value={note}
          onChange={(event) => setNote(event.currentTarget.value)}
        />
      </SimpleGrid>
      <ShowIfPermitted
        code="action.order.return"
        fallback={
          <Text size="sm" c="dimmed">
            {t('returns.noPermission')}
          </Text>
        }
      >
        <Button
          mt="sm"
          variant="light"
          color="orange"
          disabled={!reason || !isPlainDecimal(charge.trim() || '0')}
          loading={isPending}
          onClick={start}
        >
          {t('returns.startReturn')}
        </Button>
      </ShowIfPermitted>
      <FailureAlert error={error} />
    </Fold>
  );
}
