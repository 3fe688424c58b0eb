import { useQuery } from '@tanstack/react-query';
import { answerOf } from '../../../../../common/office/calls/answerOf';
import { partyQueries } from '../../../../api/parties';
import type { PaymentMethod, ProposalBill } from '../../../../api/purchases/paymentRuns';
import { type Ticks, vendorsToPay, withoutWallet, withoutWhtCode } from './selection';
import { useUsualCode } from './useUsualCode';

export interface VendorChecks {
  /** A bill from which no tax would be kept back, though it should. */
  noCode: ProposalBill | undefined;
  /** A vendor whom the bank cannot pay. */
  noBankAccount: number | undefined;
  noWallet: ProposalBill | undefined;
  /** Whether the ticked vendors can be paid, as far as anybody knows. */
  canBePaid: boolean;
  error: unknown;
  retry(): unknown;
}

interface PaymentWay {
  payment_method: PaymentMethod;
  apply_withholding: boolean;
}

/** What the ticked vendors lack for the chosen way of paying. `known` are the bills of the list, once they are there. */
export function useVendorChecks(
  ticks: Ticks,
  known: readonly ProposalBill[] | undefined,
  { payment_method: method, apply_withholding }: PaymentWay,
): VendorChecks {
  const listed = known ?? [];
  const isByBank = method === 'beftn' || method === 'rtgs';
  const payees = isByBank ? vendorsToPay(ticks, listed) : [];
  const bank = useQuery({
    ...partyQueries.missingBankAccount(payees),
    // What is missing is set in another tab, and people come back from there.
    refetchOnWindowFocus: true,
  });

  // Those without a code of their own are taxed by the company's.
  const isCodeMissing = apply_withholding && withoutWhtCode(ticks, listed) !== undefined;
  const { company, usual } = useUsualCode(isCodeMissing);
  const isUntaxed = usual === null;
  const parties = useQuery({ ...partyQueries.list(), enabled: isUntaxed });
  // Employees get back what they spent; nobody is taxed for that.
  const vendors = parties.data?.results.filter(({ roles }) => roles.includes('vendor')) ?? [];

  const asked = [
    ...(isByBank ? [bank] : []),
    ...(isCodeMissing ? [company] : []),
    ...(isUntaxed ? [parties] : []),
  ];
  const failed = asked.find(({ isError }) => isError);
  return {
    noCode: isUntaxed ? withoutWhtCode(ticks, listed, new Set(vendors.map(({ id }) => id))) : undefined,
    noBankAccount: isByBank ? bank.data?.missing : undefined,
    noWallet: withoutWallet(ticks, listed, method),
    // Bills that have left the list are the service's to check: they may have been paid by a press without an answer.
    canBePaid:
      known !== undefined &&
      (payees.length === 0 || answerOf(bank, ({ missing }) => missing === undefined) === 'yes'),
    error: failed?.error,
    retry: () => failed?.refetch(),
  };
}
