import { Button, Group, Stack, Text } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { Ltr } from '../../../../common/office/Ltr';
import { NumberField } from '../../../../common/office/NumberField';
import { PageCard } from '../../../../common/office/PageCard';
import { isPlainDecimal } from '../../../../common/office/values/amounts';
import { calculateCogs } from '../../../api/stock/stockChanges';
import type { PickedItem } from '../shared/codeMatches';
import { InventoryProductPicker } from '../shared/InventoryProductPicker';
import { StockFailure } from '../shared/StockFailure';

export const EMPTY_SALE = { item: null as PickedItem | null, qty: '1.0000' };
export type Sale = typeof EMPTY_SALE;

interface CogsLookupProps {
  sale: Sale;
  onSale: (sale: Sale) => void;
}

/** Calculates the cost of goods for a sale. */
export function CogsLookup({ sale, onSale }: CogsLookupProps) {
  const { t } = useTranslation();
  const { item, qty } = sale;
  const [answer, setAnswer] = useState<{ cogs: string; avg_unit_cost: string } | null>(null);
  const calculate = useChange(calculateCogs, { onDone: setAnswer, onFailure: () => setAnswer(null) });

  function submit(event: FormEvent) {
    event.preventDefault();
    if (!item || !isPlainDecimal(qty)) return;
    calculate.press({ product_id: item.productId, variant_id: item.variantId, qty: qty.trim() });
  }

  /** Clears the result, as it belongs to the previous input. */
  function change(fields: Partial<Sale>) {
    onSale({ ...sale, ...fields });
    setAnswer(null);
  }

  return (
    <PageCard title={t('inventory.cogsTitle')}>
      {/* With `data-tells`, Enter works while the button is disabled because the product is being looked up. */}
      <form data-tells onSubmit={submit}>
        <Stack gap="sm">
          <Text size="sm" c="dimmed">
            {t('inventory.cogsHint')}
          </Text>
          <InventoryProductPicker picked={item} onPick={(picked) => change({ item: picked })} />
          <Group data-ends-level align="end">
            <NumberField
              w={160}
              label={t('inventory.qty')}
              value={qty}
              onChange={(text) => change({ qty: text })}
            />
            <Button type="submit" disabled={!item || !isPlainDecimal(qty)} loading={calculate.isPending}>
              {t('inventory.calcCogs')}
            </Button>
          </Group>
          <StockFailure error={calculate.error} />
          {answer && (
            <Text role="status">
              {t('inventory.cogs')}: <Ltr>{answer.cogs}</Ltr> ({t('inventory.avgUnitCost')}:{' '}
              <Ltr>{answer.avg_unit_cost}</Ltr>)
            </Text>
          )}
        </Stack>
      </form>
    </PageCard>
  );
}
