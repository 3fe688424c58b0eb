import { notifications } from '@mantine/notifications';
import { useEffect, useRef } from 'react';
import { useSearchParams } from 'react-router';
import { failureText } from '../../../common/failureText';
import type { BillingInvoice, PaymentCalls } from '../../api/billing';

/** A gateway sends the payer back with its answer in the address; the service then asks it whether that is true. */
export function useReturnedPayment(
  invoice: BillingInvoice | undefined,
  verify: PaymentCalls['verify'],
  onVerified: (invoice: BillingInvoice) => void,
): void {
  const [address] = useSearchParams();
  const isSent = useRef(false);
  const status = invoice?.status;

  useEffect(() => {
    const { gateway, ...params } = Object.fromEntries(address);
    if (isSent.current || status !== 'unpaid' || !gateway || Object.keys(params).length === 0) return;
    isSent.current = true;
    verify(gateway, params).then(onVerified, (error: unknown) =>
      notifications.show({ color: 'red', message: failureText(error) }),
    );
  }, [address, status, verify, onVerified]);
}
