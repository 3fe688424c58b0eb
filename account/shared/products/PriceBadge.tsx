import { Badge } from '@mantine/core';
import IconCoin from '@tabler/icons-react/icons/IconCoin';
import IconGift from '@tabler/icons-react/icons/IconGift';
import type { PriceBadgeKind } from '../../frame/accountRecord';
import { useTexts } from '../../frame/i18n';

export function PriceBadge({ badge }: { badge: PriceBadgeKind | undefined }) {
  const t = useTexts();
  const free = badge === 'free';
  const Icon = free ? IconGift : IconCoin;
  return (
    <Badge
      color={free ? 'teal' : 'yellow'}
      leftSection={<Icon size={12} stroke={2} />}
      data-testid={free ? 'price-badge-free' : 'price-badge-paid'}
    >
      {t(free ? 'accountHome.badgeFree' : 'accountHome.badgePaid')}
    </Badge>
  );
}
