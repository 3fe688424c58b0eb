import { Stack } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FactLine } from '../../../../common/office/FactLine';
import type { PaymentMatch } from '../../../api/orders/payments';
import { ExactFigure } from '../../catalogue/ExactFigure';

/** The order's total compared with its payments. */
export function PaymentMatchFigures({ match }: { match: PaymentMatch }) {
  const { t } = useTranslation();
  return (
    <Stack gap={4}>
      <FactLine label={t('payments.orderTotal')}>
        <ExactFigure value={match.order_total} />
      </FactLine>
      <FactLine label={t('payments.paidTotal')}>
        <ExactFigure value={match.paid_total} />
      </FactLine>
      <FactLine label={t('payments.delta')}>
        <ExactFigure value={match.delta} />
      </FactLine>
      <FactLine label={t('payments.remaining')}>
        <ExactFigure value={match.remaining} />
      </FactLine>
      <FactLine label={t('payments.overpayment')}>
        <ExactFigure value={match.overpayment} />
      </FactLine>
    </Stack>
  );
}
