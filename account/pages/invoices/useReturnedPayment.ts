import { useCallback, useEffect, useRef, useState } from 'react';
import { useSearchParams } from 'react-router';
import { isRefusal } from '../../../common/calls/sendOnce';
import type { BillingInvoice, PaymentCalls } from '../../api/billing';

interface ReturnedPayment {
  /** The result is still unknown: paying again now might be paying twice. */
  isOpen: boolean;
  failure: unknown;
  askAgain(): Promise<void>;
}

/** Verifies the payment when a gateway redirects back with its result in the URL. */
export function useReturnedPayment(
  status: BillingInvoice['status'] | undefined,
  verify: PaymentCalls['verify'],
  onVerified: (invoice: BillingInvoice) => void,
): ReturnedPayment {
  const [address] = useSearchParams();
  const isSent = useRef(false);
  const [{ isOpen, failure }, setState] = useState({ isOpen: false, failure: null as unknown });

  const ask = useCallback(async () => {
    const { gateway = '', ...params } = Object.fromEntries(address);
    if (!gateway || Object.keys(params).length === 0) return;
    setState({ isOpen: true, failure: null });
    try {
      onVerified(await verify(gateway, params));
      setState({ isOpen: false, failure: null });
    } catch (error) {
      setState({ isOpen: !isRefusal(error), failure: error });
    }
  }, [address, verify, onVerified]);

  useEffect(() => {
    if (isSent.current || status !== 'unpaid') return;
    isSent.current = true;
    void ask();
  }, [status, ask]);

  return { isOpen, failure, askAgain: ask };
}
