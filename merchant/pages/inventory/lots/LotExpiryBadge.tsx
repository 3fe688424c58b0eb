import { Badge, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { StockLot } from '../../../api/stock/inventory';

const EXPIRING_SOON_DAYS = 30;

/** Shows how soon a lot expires. */
export function LotExpiryBadge({ lot: { days_left } }: { lot: Pick<StockLot, 'days_left'> }) {
  const { t } = useTranslation();
  if (days_left == null) {
    return (
      <Text span size="sm" c="dimmed">
        {t('inventory.lots.noExpiry')}
      </Text>
    );
  }
  if (days_left < 0) return <Badge color="red">{t('inventory.lots.expiredBadge')}</Badge>;
  return (
    <Badge color={days_left <= EXPIRING_SOON_DAYS ? 'orange' : 'gray'} miw="max-content">
      {t('inventory.lots.daysLeft', { count: days_left })}
    </Badge>
  );
}
