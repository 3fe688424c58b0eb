import { Button, Checkbox, Select, SimpleGrid, Stack, Text, TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { NumberField } from '../../../../../common/office/NumberField';
import { formatQuantity, isPlainDecimal } from '../../../../../common/office/values/amounts';
import type { OrderItem } from '../../../../api/orders/orders';
import { RETURN_CONDITIONS, type ReturnInspection } from '../../../../api/orders/payments';
import { parseRecordId } from '../../../../shared/parseRecordId';
import { IdChoices } from '../IdChoices';

interface InspectionFormProps {
  items: readonly OrderItem[];
  isPending: boolean;
  onInspect: (inspection: ReturnInspection) => void;
}

/** Records the returned quantity of a line, its condition, and whether it is restocked. */
export function InspectionForm({ items, isPending, onInspect }: InspectionFormProps) {
  const { t } = useTranslation();
  const [only, ...others] = items;
  // Preselects the only line with its full quantity, the most common case.
  const start = only && others.length === 0 ? only : undefined;
  const [itemId, setItemId] = useState(start ? String(start.id) : '');
  const [quantity, setQuantity] = useState(start ? formatQuantity(start.qty) : '1.0000');
  const [condition, setCondition] = useState<string | null>('good');
  const [restock, setRestock] = useState(true);

  function choose(id: string) {
    setItemId(id);
    setQuantity(formatQuantity(items.find((item) => String(item.id) === id)?.qty));
  }

  const inspect = () =>
    onInspect({
      order_item_id: parseRecordId(itemId),
      qty_received: quantity.trim(),
      condition: condition ?? 'good',
      restock,
    });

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
            onChoose={choose}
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
        <NumberField label={t('returns.qtyReceived')} value={quantity} onChange={setQuantity} />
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
        disabled={!parseRecordId(itemId) || !isPlainDecimal(quantity)}
        loading={isPending}
        onClick={inspect}
      >
        {t('returns.submitInspect')}
      </Button>
    </Stack>
  );
}
