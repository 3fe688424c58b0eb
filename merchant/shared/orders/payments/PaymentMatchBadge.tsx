import { Badge } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { type PaymentMatch, paymentMatchColor } from '../../../api/orders/payments';

/** The payment status of an order. */
export function PaymentMatchBadge({ match: { match_status: status } }: { match: PaymentMatch }) {
  const { t } = useTranslation();
  return (
    <Badge size="lg" color={paymentMatchColor(status)}>
      {t(`payments.match.${status}`, { defaultValue: status })}
    </Badge>
  );
}
