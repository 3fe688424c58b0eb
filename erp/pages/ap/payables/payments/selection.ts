import { readNumber } from '../../../../../common/values/readNumber';
import type { PaymentMethod, ProposalBill } from '../../../../api/purchases/paymentRuns';
import { formatDecimal, isValidAmount, normalizeAmount, sumAmounts } from '../../../../shared/amounts';

/** The amount to pay of a selected bill, and the bill as it was when the user last edited that. */
export interface Tick {
  bill: ProposalBill;
  amount: string;
}
/** By bill id. A bill without an amount still counts as selected. */
export type BillSelection = ReadonlyMap<number, Tick>;

export function selectWholeBill(bill: ProposalBill): Tick {
  const { digits } = readNumber(bill.amount_due);
  // Without trailing zeros, as the field is narrow on phones.
  return { bill, amount: digits ? formatDecimal(digits) : '' };
}

const sortById = (ticks: BillSelection): Tick[] =>
  [...ticks.values()].sort((one, other) => one.bill.bill_id - other.bill.bill_id);

export const isWrongAmount = (amount: string): boolean => amount !== '' && !isValidAmount(amount);

/** The amounts to pay, including bills that aren't in the list any more. */
export function paymentsOf(ticks: BillSelection) {
  const paid = sortById(ticks).filter(({ amount }) => isValidAmount(amount));
  return {
    applications: paid.map(({ bill, amount }) => ({
      bill_id: bill.bill_id,
      amount: normalizeAmount(amount),
    })),
    seen: paid.map(({ bill: { bill_id, amount_due } }) => ({ bill_id, amount_due })),
    total: sumAmounts(paid.map(({ amount }) => normalizeAmount(amount))),
  };
}

/** The selection without the bills that have just been paid. */
export const withoutPaidBills = (
  ticks: BillSelection,
  applications: readonly { bill_id: number }[],
): BillSelection => {
  const paid = new Set(applications.map(({ bill_id }) => bill_id));
  return new Map([...ticks].filter(([id, { amount }]) => amount !== '' && !paid.has(id)));
};

/** The vendors whose bank accounts are checked, without duplicates. Ignores bills that aren't listed any more. */
export function vendorsToPay(ticks: BillSelection, listed: readonly ProposalBill[]): number[] {
  const ids = new Set(listed.map(({ bill_id }) => bill_id));
  const paid = sortById(ticks).filter(({ bill, amount }) => amount !== '' && ids.has(bill.bill_id));
  return [...new Set(paid.map(({ bill }) => bill.party_id))];
}

/** The vendor's number for a mobile wallet. */
const walletNumber = (bill: ProposalBill, method: PaymentMethod) =>
  method === 'nagad'
    ? bill.nagad_number
    : method === 'rocket'
      ? bill.rocket_number
      : method === 'bkash'
        ? bill.bkash_number
        : 'none needed';

const listedTicks = (ticks: BillSelection, listed: readonly ProposalBill[]) =>
  listed.filter(({ bill_id }) => ticks.has(bill_id));

/** With `vendors`, only considers these. */
export const findBillWithoutTaxCode = (
  ticks: BillSelection,
  listed: readonly ProposalBill[],
  vendors?: ReadonlySet<number>,
) =>
  listedTicks(ticks, listed).find(
    ({ wht_tax_code, party_id }) => !wht_tax_code && (!vendors || vendors.has(party_id)),
  );
export const findBillWithoutWallet = (
  ticks: BillSelection,
  listed: readonly ProposalBill[],
  method: PaymentMethod,
) => listedTicks(ticks, listed).find((bill) => !walletNumber(bill, method)?.trim());
