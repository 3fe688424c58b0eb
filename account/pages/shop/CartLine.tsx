import { ActionIcon, Group, Image, NumberInput, Text } from '@mantine/core';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import { FailureAlert } from '../../../common/FailureAlert';
import { type Cart, formatAmount } from '../../api/shop';
import { absoluteAssetUrl } from '../../frame/client';
import { useTexts } from '../../frame/i18n';
import { useActions } from '../../shared/useActions';
import { useCart } from './CartContext';

export function CartLine({ item, currency }: { item: Cart['items'][number]; currency: string }) {
  const t = useTexts();
  const { updateQty, remove } = useCart();
  const { busy, failure, run } = useActions();
  const name = item.variant_name ? `${item.name} — ${item.variant_name}` : item.name;
  return (
    <div>
      <Group wrap="nowrap" gap="sm">
        {item.image_url && <Image src={absoluteAssetUrl(item.image_url)} alt="" w={44} h={44} radius="md" />}
        <div style={{ flex: 1, minWidth: 0 }}>
          <Text truncate title={name} td={item.available ? undefined : 'line-through'}>
            {name}
          </Text>
          <Text size="sm" c="dimmed">
            {formatAmount(item.unit_price, currency)}
          </Text>
        </div>
        <NumberInput
          // What the service refused falls back to what it holds.
          key={`${item.qty} ${failure}`}
          w={72}
          min={1}
          max={99}
          allowDecimal={false}
          aria-label={`${t('shop.quantity')}: ${name}`}
          defaultValue={item.qty}
          onChange={(qty) => {
            if (typeof qty === 'number' && qty >= 1 && qty !== item.qty) {
              void run(`qty ${qty}`, () => updateQty(item.id, qty));
            }
          }}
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
    </div>
  );
}
