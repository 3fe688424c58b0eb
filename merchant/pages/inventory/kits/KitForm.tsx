import { ActionIcon, Button, Text, TextInput } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconX from '@tabler/icons-react/icons/IconX';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { isValidAmount } from '../../../../common/office/values/amounts';
import { componentsOf, isSameItem, type Kit, kitChanges, stockQueries } from '../../../api/stock/inventory';
import { DialogForm } from '../../../shared/stock/DialogForm';
import { InventoryProductPicker } from '../../../shared/stock/InventoryProductPicker';
import { useInventoryText } from '../../../shared/useInventoryText';
import classes from './kits.module.css';

interface KitItem {
  productId: number;
  variantId: number;
  label: string;
}

interface Part {
  key: number;
  item: KitItem | null;
  qty: string;
  /** Of a kit that stands: its item can be removed, not swapped. */
  isFixed: boolean;
}

const partsOf = (kit: Kit | null): Part[] =>
  kit
    ? kit.components.map(({ product_id, variant_id, sku, qty }, key) => ({
        key,
        item: { productId: product_id, variantId: variant_id ?? 0, label: sku },
        qty: String(Number(qty)),
        isFixed: true,
      }))
    : [{ key: 0, item: null, qty: '1', isFixed: false }];

const isWhole = ({ item, qty }: Part) => item !== null && isValidAmount(qty, 3) && Number(qty) > 0;

/** What a kit is packed from; without a kit, which product becomes one. */
export function KitForm({ kit, onClose }: { kit: Kit | null; onClose: () => void }) {
  const { t } = useTranslation();
  const { name } = useInventoryText();
  const [product, setProduct] = useState<KitItem | null>(
    kit && { productId: kit.product_id, variantId: kit.variant_id ?? 0, label: kit.sku },
  );
  const kits = useQuery(stockQueries.kits());
  const stored = (kit && kits.data?.find((one) => isSameItem(one, kit))) ?? kit;
  const [typed, setParts] = useState<Part[] | null>(null);
  const parts = typed ?? partsOf(stored);
  const save = useChange(kitChanges.save, { onDone: onClose });

  const change = (key: number, fields: Partial<Part>) =>
    setParts(parts.map((part) => (part.key === key ? { ...part, ...fields } : part)));

  function press() {
    if (!product) return;
    save.press({
      kit: { product_id: product.productId, variant_id: product.variantId },
      opened: stored ? componentsOf(stored) : undefined,
      components: parts.flatMap(({ item, qty }) =>
        item ? [{ product_id: item.productId, variant_id: item.variantId, qty: qty.trim() }] : [],
      ),
    });
  }

  function add() {
    const key = Math.max(-1, ...parts.map((part) => part.key)) + 1;
    setParts([...parts, { key, item: null, qty: '1', isFixed: false }]);
  }

  return (
    <DialogForm
      change={save}
      saveText={t('inventory.kits.save')}
      isReady={product !== null && parts.length > 0 && parts.every(isWhole)}
      onSave={press}
      onCancel={onClose}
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
          <InventoryProductPicker onPick={setProduct} />
        </div>
      )}
      <Text fw={600}>{t('inventory.kits.components')}</Text>
      {parts.map(({ key, item, qty, isFixed }) => (
        <div key={key} className={classes.part}>
          <div className={classes.item}>
            {isFixed && item ? (
              <Text fw={600}>
                <bdi dir="ltr">{item.label}</bdi>
              </Text>
            ) : (
              <InventoryProductPicker
                autoFocus={key > 0}
                onPick={(picked) => change(key, { item: picked })}
              />
            )}
          </div>
          <TextInput
            className={classes.qty}
            inputMode="decimal"
            label={t('inventory.kits.qtyPerKit')}
            value={qty}
            onChange={(event) => change(key, { qty: event.currentTarget.value })}
          />
          {parts.length > 1 && (
            <ActionIcon
              color="red"
              aria-label={t('inventory.kits.removeComponent')}
              onClick={() => setParts(parts.filter((part) => part.key !== key))}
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
    </DialogForm>
  );
}
