import { useQuery } from '@tanstack/react-query';
import { checkQuery } from '../../../../../common/office/calls/checkQuery';
import { partyQueries } from '../../../../api/parties';
import type { PaymentMethod, ProposalBill } from '../../../../api/purchases/paymentRuns';
import { type BillSelection, findBillWithoutTaxCode, findBillWithoutWallet, vendorsToPay } from './selection';
import { useDefaultTaxCode } from './useDefaultTaxCode';

export interface VendorChecks {
  /** A bill without a withholding tax code, although tax should be withheld. */
  billWithoutTaxCode: ProposalBill | undefined;
  /** A vendor without a bank account. */
  vendorWithoutBankAccount: number | undefined;
  billWithoutWallet: ProposalBill | undefined;
  /** Whether the selected vendors can be paid, as far as known. */
  canBePaid: boolean;
  error: unknown;
  retry(): unknown;
}

interface PaymentOptions {
  payment_method: PaymentMethod;
  apply_withholding: boolean;
}

/**
 * Checks which details the selected vendors lack for the payment method. `listedBills` is undefined until they are
 * loaded.
 */
export function useVendorChecks(
  ticks: BillSelection,
  listedBills: readonly ProposalBill[] | undefined,
  { payment_method: method, apply_withholding }: PaymentOptions,
): VendorChecks {
  const listed = listedBills ?? [];
  const isByBank = method === 'beftn' || method === 'rtgs';
  const payees = isByBank ? vendorsToPay(ticks, listed) : [];
  const bank = useQuery({
    ...partyQueries.missingBankAccount(payees),
    // The user may add a missing account in another tab.
    refetchOnWindowFocus: true,
  });

  // Vendors without their own tax code use the company's default.
  const isCodeMissing = apply_withholding && findBillWithoutTaxCode(ticks, listed) !== undefined;
  const { company, defaultCode } = useDefaultTaxCode(isCodeMissing);
  const isUntaxed = defaultCode === null;
  const parties = useQuery({ ...partyQueries.list(), enabled: isUntaxed });
  // Only vendors: reimbursements to employees aren't taxed.
  const vendors = parties.data?.results.filter(({ roles }) => roles.includes('vendor')) ?? [];

  const checks = [
    ...(isByBank ? [bank] : []),
    ...(isCodeMissing ? [company] : []),
    ...(isUntaxed ? [parties] : []),
  ];
  const failed = checks.find(({ isError }) => isError);
  return {
    billWithoutTaxCode: isUntaxed
      ? findBillWithoutTaxCode(ticks, listed, new Set(vendors.map(({ id }) => id)))
      : undefined,
    vendorWithoutBankAccount: isByBank ? bank.data?.missing : undefined,
    billWithoutWallet: findBillWithoutWallet(ticks, listed, method),
    // Bills that aren't listed any more are checked by the service: an attempt without a response may have paid them.
    canBePaid:
      listedBills !== undefined &&
      (payees.length === 0 || checkQuery(bank, ({ missing }) => missing === undefined) === 'yes'),
    error: failed?.error,
    retry: () => failed?.refetch(),
  };
}
