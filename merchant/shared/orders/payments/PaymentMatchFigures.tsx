import { Stack } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FactLine } from '../../../../common/office/FactLine';
import type { PaymentMatch } from '../../../api/orders/payments';

/** An order against its payments, figure by figure. */
export function PaymentMatchFigures({ match }: { match: PaymentMatch }) {
  const { t } = useTranslation();
  return (
    <Stack gap={4}>
      <FactLine label={t('payments.orderTotal')}>{match.order_total}</FactLine>
      <FactLine label={t('payments.paidTotal')}>{match.paid_total}</FactLine>
      <FactLine label={t('payments.delta')}>{match.delta}</FactLine>
      <FactLine label={t('payments.remaining')}>{match.remaining}</FactLine>
      <FactLine label={t('payments.overpayment')}>{match.overpayment}</FactLine>
    </Stack>
  );
}
