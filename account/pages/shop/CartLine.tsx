import { ActionIcon, Group, Image, NumberInput, Stack, Text } from '@mantine/core';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import { useRef, useState } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { type Cart, formatAmount } from '../../api/shop';
import { absoluteAssetUrl } from '../../frame/client';
import { useTexts } from '../../frame/i18n';
import { useActions } from '../../shared/useActions';
import { useCart } from './CartContext';

const MAX_QUANTITY = 99;
const isQuantity = (qty: number | string | null): qty is number =>
  Number.isInteger(qty) && Number(qty) >= 1 && Number(qty) <= MAX_QUANTITY;

export function CartLine({ item, currency }: { item: Cart['items'][number]; currency: string }) {
  const t = useTexts();
  const { updateQty, remove } = useCart();
  const { busy, failure, run } = useActions();
  /** The field's value until the service has confirmed it. */
  const [typed, setTyped] = useState<number | string | null>(null);
  const changes = useRef(0);
  const name = item.variant_name ? `${item.name} — ${item.variant_name}` : item.name;

  async function changeQty(qty: number | string) {
    setTyped(qty);
    const change = ++changes.current;
    if (!isQuantity(qty)) return;
    await run(`qty ${change}`, () => updateQty(item.id, qty));
    // Shows the service's quantity again, unless more was typed meanwhile.
    if (change === changes.current) setTyped(null);
  }

  /** On blur an invalid quantity is corrected or reset to the one in the cart. */
  function leave() {
    if (Number(typed) > MAX_QUANTITY) void changeQty(MAX_QUANTITY);
    else if (!isQuantity(typed)) setTyped(null);
  }

  return (
    <Stack gap="xs">
      <Group wrap="nowrap" gap="sm">
        {item.image_url && <Image src={absoluteAssetUrl(item.image_url)} alt="" w={44} h={44} radius="md" />}
        <div style={{ flex: 1, minWidth: 0 }}>
          {/* Not truncated: variants may only differ at the end, such as 500 and 5,000 labels. */}
          <Text style={{ overflowWrap: 'anywhere' }} td={item.available ? undefined : 'line-through'}>
            {name}
          </Text>
          <Text size="sm" c="dimmed">
            {formatAmount(item.unit_price, currency)}
          </Text>
        </div>
        <NumberInput
          w={72}
          min={1}
          max={MAX_QUANTITY}
          clampBehavior="none"
          aria-label={`${t('shop.quantity')}: ${name}`}
          value={typed ?? item.qty}
          onChange={changeQty}
          onBlur={leave}
        />
        <ActionIcon
          variant="subtle"
          color="red"
          aria-label={`${t('shop.remove')}: ${name}`}
          loading={busy === 'remove'}
          onClick={() => run('remove', () => remove(item.id))}
        >
          <IconTrash size={18} stroke={1.6} />
        </ActionIcon>
        <Text fw={600}>{item.line_total}</Text>
      </Group>
      <FailureAlert error={failure} />
    </Stack>
  );
}
