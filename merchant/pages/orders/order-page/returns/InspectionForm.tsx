import { Button, Checkbox, Select, SimpleGrid, Stack, Text, TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { formatQuantity, isValidAmount } from '../../../../../common/office/values/amounts';
import type { Order } from '../../../../api/orders/orders';
import { isInspectionComplete, RETURN_CONDITIONS, returnChanges } from '../../../../api/orders/payments';
import { IdChoices } from '../IdChoices';
import type { ReturnOutcome } from './ReturnsPanel';

interface InspectionFormProps {
  order: Pick<Order, 'id' | 'items'>;
  returnId: number;
  onOutcome: (outcome: ReturnOutcome | null) => void;
}

/** Records how much of which line came back, in what state, and whether it goes into stock again. */
export function InspectionForm({ order, returnId, onOutcome }: InspectionFormProps) {
  const { t } = useTranslation();
  const [itemId, setItemId] = useState('');
  const [quantity, setQuantity] = useState('1.0000');
  const [condition, setCondition] = useState<string | null>('good');
  const [restock, setRestock] = useState(true);
  const items = order.items ?? [];

  const { press, isPending, error } = useChange(returnChanges.inspect, {
    isForm: true,
    onDone: (inspection, sent) =>
      onOutcome(
        isInspectionComplete(inspection, { restockRequested: sent.restock })
          ? { success: t('returns.inspectSuccess'), inspection }
          : { failure: t('returns.atomicIncomplete') },
      ),
  });
  function inspect() {
    onOutcome(null);
    press({
      id: returnId,
      order_id: order.id,
      order_item_id: Number(itemId),
      qty_received: quantity.trim(),
      condition: condition ?? 'good',
      restock,
    });
  }

  return (
    <Stack gap="sm">
      {items.length > 0 && (
        <Text size="sm" c="dimmed">
          {t('returns.itemsHint')}:{' '}
          <IdChoices
            choices={items.map(({ id, item_name, qty }) => ({
              id,
              text: `${item_name} × ${formatQuantity(qty)}`,
            }))}
            onChoose={setItemId}
          />
        </Text>
      )}
      <SimpleGrid cols={2} spacing="sm">
        <TextInput
          label={t('returns.orderItem')}
          placeholder={t('returns.selectItem')}
          inputMode="numeric"
          value={itemId}
          onChange={(event) => setItemId(event.currentTarget.value)}
        />
        <TextInput
          label={t('returns.qtyReceived')}
          inputMode="decimal"
          value={quantity}
          onChange={(event) => setQuantity(event.currentTarget.value)}
        />
      </SimpleGrid>
      <Select
        label={t('returns.condition')}
        data={RETURN_CONDITIONS.map((code) => ({ value: code, label: t(`returns.conditions.${code}`) }))}
        value={condition}
        onChange={setCondition}
      />
      <Checkbox
        label={t('returns.restockLabel')}
        checked={restock}
        onChange={(event) => setRestock(event.currentTarget.checked)}
      />
      <Text size="xs" c="dimmed">
        {t('returns.atomicHint')}
      </Text>
      <Button
        variant="light"
        color="teal"
        disabled={!itemId.trim() || !Number.isFinite(Number(itemId)) || !isValidAmount(quantity)}
        loading={isPending}
        onClick={inspect}
      >
        {t('returns.submitInspect')}
      </Button>
      <FailureAlert error={error} />
    </Stack>
  );
}
