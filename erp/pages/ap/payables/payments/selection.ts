import { readNumber } from '../../../../../common/values/readNumber';
import type { PaymentMethod, ProposalBill } from '../../../../api/purchases/paymentRuns';
import { formatDecimal, isValidAmount, normalizeAmount, sumAmounts } from '../../../../shared/amounts';

/** A bill as it was when it was ticked or its amount typed, and how much of it is to be paid. */
export interface Tick {
  bill: ProposalBill;
  amount: string;
}
/** By bill. A bill without an amount is ticked all the same. */
export type Ticks = ReadonlyMap<number, Tick>;

export function tickWhole(bill: ProposalBill): Tick {
  const { digits } = readNumber(bill.amount_due);
  // As people would write it: the field is narrow on the phone.
  return { bill, amount: digits ? formatDecimal(digits) : '' };
}

const inOrder = (ticks: Ticks): Tick[] =>
  [...ticks.values()].sort((one, other) => one.bill.bill_id - other.bill.bill_id);

export const isWrongAmount = (amount: string): boolean => amount !== '' && !isValidAmount(amount);

/** What is to be paid; bills that the list no longer shows belong to it. */
export function paymentsOf(ticks: Ticks) {
  const paid = inOrder(ticks).filter(({ amount }) => isValidAmount(amount));
  return {
    applications: paid.map(({ bill, amount }) => ({
      bill_id: bill.bill_id,
      amount: normalizeAmount(amount),
    })),
    seen: paid.map(({ bill: { bill_id, amount_due } }) => ({ bill_id, amount_due })),
    total: sumAmounts(paid.map(({ amount }) => normalizeAmount(amount))),
  };
}

/** What was ticked since these were pressed. */
export const ticksBesides = (ticks: Ticks, applications: readonly { bill_id: number }[]): Ticks => {
  const paid = new Set(applications.map(({ bill_id }) => bill_id));
  return new Map([...ticks].filter(([id, { amount }]) => amount !== '' && !paid.has(id)));
};

/** Whose bank accounts are looked at: every vendor once, in the order of the bills that are listed now. */
export function vendorsToPay(ticks: Ticks, listed: readonly ProposalBill[]): number[] {
  const ids = new Set(listed.map(({ bill_id }) => bill_id));
  const paid = inOrder(ticks).filter(({ bill, amount }) => amount !== '' && ids.has(bill.bill_id));
  return [...new Set(paid.map(({ bill }) => bill.party_id))];
}

/** The wallet's number, whatever the method is called by. */
const walletNumber = (bill: ProposalBill, method: PaymentMethod) =>
  method === 'nagad'
    ? bill.nagad_number
    : method === 'rocket'
      ? bill.rocket_number
      : method === 'bkash'
        ? bill.bkash_number
        : 'none needed';

const listedTicks = (ticks: Ticks, listed: readonly ProposalBill[]) =>
  listed.filter(({ bill_id }) => ticks.has(bill_id));

/** `vendors`: of these alone. */
export const withoutWhtCode = (
  ticks: Ticks,
  listed: readonly ProposalBill[],
  vendors?: ReadonlySet<number>,
) =>
  listedTicks(ticks, listed).find(
    ({ wht_tax_code, party_id }) => !wht_tax_code && (!vendors || vendors.has(party_id)),
  );
export const withoutWallet = (ticks: Ticks, listed: readonly ProposalBill[], method: PaymentMethod) =>
  listedTicks(ticks, listed).find((bill) => !walletNumber(bill, method)?.trim());
