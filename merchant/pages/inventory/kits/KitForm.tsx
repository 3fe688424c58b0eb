import { ActionIcon, Button, Text } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconX from '@tabler/icons-react/icons/IconX';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { isPlainDecimal } from '../../../../common/office/values/amounts';
import { isSameItem, type Kit, stockQueries } from '../../../api/stock/inventory';
import { componentsOf, kitChanges } from '../../../api/stock/stockChanges';
import { RowsFailure } from '../../../shared/catalogue/RowsFailure';
import type { PickedItem } from '../shared/codeMatches';
import { ItemChoice } from '../shared/ItemChoice';
import { StockForm } from '../shared/StockForm';
import { useFailureToast } from '../shared/useFailureToast';
import { useInventoryText } from '../shared/useInventoryText';
import classes from './kits.module.css';

interface KitComponent {
  key: number;
  item: PickedItem | null;
  qty: string;
}

interface KitValues {
  /** The product that is sold as a kit. */
  item: PickedItem | null;
  /** Named as in the API, so that its errors are assigned to the field. */
  components: KitComponent[];
}

const newComponent = (key: number): KitComponent => ({ key, item: null, qty: '1' });
const NEW_KIT: KitValues = { item: null, components: [newComponent(0)] };

const valuesOf = (kit: Kit): KitValues => ({
  item: { productId: kit.product_id, variantId: kit.variant_id ?? 0, label: kit.sku },
  components: kit.components.map(({ product_id, variant_id, sku, qty }, key) => ({
    key,
    item: { productId: product_id, variantId: variant_id ?? 0, label: sku },
    qty: String(Number(qty)),
  })),
});

const isComponentComplete = ({ item, qty }: KitComponent) =>
  item !== null && isPlainDecimal(qty, 3) && Number(qty) > 0;

/** Edits the components of a kit, or creates a new one. */
export function KitForm({ kit, onClose }: { kit: Kit | null; onClose: () => void }) {
  const { t } = useTranslation();
  const { name } = useInventoryText();
  const kits = useQuery(stockQueries.kits());
  const stored = (kit && kits.data?.find((one) => isSameItem(one, kit))) ?? kit;
  const showLateFailure = useFailureToast();
  const form = useRecordForm({
    record: stored ? valuesOf(stored) : NEW_KIT,
    change: kitChanges.save,
    input: (_, values) => ({
      kit: { product_id: values.item?.productId ?? 0, variant_id: values.item?.variantId ?? 0 },
      opened: stored ? componentsOf(stored) : undefined,
      components: values.components.flatMap(({ item, qty }) =>
        item ? [{ product_id: item.productId, variant_id: item.variantId, qty: qty.trim() }] : [],
      ),
    }),
    onSaved: onClose,
    onLateFailure: (error) => showLateFailure(error, kit?.sku),
  });
  const { item: product, components: parts } = form.values;

  const change = (key: number, fields: Partial<KitComponent>) =>
    form.set({ components: parts.map((part) => (part.key === key ? { ...part, ...fields } : part)) });

  function add() {
    const key = Math.max(-1, ...parts.map((part) => part.key)) + 1;
    form.set({ components: [...parts, newComponent(key)] });
  }

  return (
    <StockForm
      form={form}
      saveText={t('inventory.kits.save')}
      isIncomplete={product === null || parts.length === 0 || !parts.every(isComponentComplete)}
      onClose={onClose}
    >
      {kit ? (
        <Text fw={600}>
          <bdi dir="ltr">{kit.sku}</bdi> — <bdi>{name(kit.name_bn, kit.name_en)}</bdi>
        </Text>
      ) : (
        <div>
          <Text size="sm" c="dimmed" mb={4}>
            {t('inventory.kits.pickKit')}
          </Text>
          <ItemChoice autoFocus item={product} onPick={(item) => form.set({ item })} />
        </div>
      )}
      <Text fw={600}>{t('inventory.kits.components')}</Text>
      {parts.map(({ key, item, qty }) => (
        <div key={key} className={classes.part}>
          <div className={classes.item}>
            <ItemChoice item={item} autoFocus={key > 0} onPick={(picked) => change(key, { item: picked })} />
          </div>
          <NumberField
            data-autofocus={kit !== null || undefined}
            className={classes.qty}
            min={0.001}
            decimals={3}
            label={t('inventory.kits.qtyPerKit')}
            value={qty}
            onChange={(text) => change(key, { qty: text })}
          />
          {parts.length > 1 && (
            <ActionIcon
              color="red"
              aria-label={t('inventory.kits.removeComponent')}
              onClick={() => form.set({ components: parts.filter((part) => part.key !== key) })}
            >
              <IconX size={18} stroke={1.6} />
            </ActionIcon>
          )}
        </div>
      ))}
      <Button
        style={{ alignSelf: 'flex-start' }}
        leftSection={<IconPlus size={16} stroke={1.6} />}
        onClick={add}
      >
        {t('inventory.kits.addComponent')}
      </Button>
      <RowsFailure form={form} name="components" />
    </StockForm>
  );
}
