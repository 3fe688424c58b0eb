import { Badge } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { type PaymentMatch, paymentMatchColor } from '../../../api/orders/payments';

/** How far an order is paid, in a word. */
export function PaymentMatchBadge({ match: { match_status: status } }: { match: PaymentMatch }) {
  const { t } = useTranslation();
  return (
    <Badge size="lg" color={paymentMatchColor(status)}>
      {t(`payments.match.${status}`, { defaultValue: status })}
    </Badge>
  );
}
