import { Card, Text } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { type ReactNode, useCallback } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import type { BillingInvoice, PaymentCalls } from '../../api/billing';
import { ApiError } from '../../frame/client';
import { useTexts } from '../../frame/i18n';
import { LoadState } from '../../shared/LoadState';
import { useLoaded } from '../../shared/useLoaded';
import { InvoiceLines } from './InvoiceLines';
import { PaymentCard } from './PaymentCard';
import { ShareRow } from './ShareRow';
import { useReturnedPayment } from './useReturnedPayment';

interface PayableInvoiceProps {
  calls: PaymentCalls;
  /** False if the URL has no valid invoice id. */
  isKnown: boolean;
  head(invoice: BillingInvoice): ReactNode;
}

/** One invoice with its lines, the payment form and the public payment link. */
export function PayableInvoice({ calls, isKnown, head }: PayableInvoiceProps) {
  const t = useTexts();
  const loaded = useLoaded(calls.load);
  const { data: invoice, error, put, reload } = loaded;

  const onVerified = useCallback(
    (verified: BillingInvoice) => {
      put(() => verified);
      if (verified.status === 'paid') {
        notifications.show({ color: 'green', message: t('invoices.paidThanks') });
      }
    },
    [put, t],
  );
  const returned = useReturnedPayment(invoice?.status, calls.verify, onVerified);

  if (!isKnown || (error instanceof ApiError && error.status === 404)) {
    return (
      <Card withBorder>
        <Text c="dimmed">{t('invoices.notFound')}</Text>
      </Card>
    );
  }
  if (!invoice) return <LoadState of={loaded} />;
  return (
    <>
      {head(invoice)}
      <InvoiceLines invoice={invoice} />
      <FailureAlert error={returned.failure} onRetry={returned.isOpen ? returned.askAgain : undefined} />
      {invoice.status === 'unpaid' && !returned.isOpen && (
        <PaymentCard calls={calls} onVerified={onVerified} onSettled={reload} />
      )}
      <ShareRow path={invoice.pay_link} />
    </>
  );
}
