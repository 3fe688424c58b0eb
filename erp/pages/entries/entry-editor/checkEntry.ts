import { dayError, readDay } from '../../../api/readDay';
import type { TextKey } from '../../../frame/textKey';
import { isValidAmount, isValidQty, toScaledUnits } from '../../../shared/amounts';
import type { EntryValues } from './entryDraft';

type EntryErrors = { [Name in keyof EntryValues]?: TextKey | false };

const isAboveZero = (amount: string) => toScaledUnits(amount) > 0n;

/** Validates an entry. `needsAccount`: money is moved, and the accounts aren't kept from the edited entry. */
export function checkEntry(values: EntryValues, needsAccount: boolean): EntryErrors {
  const { entry_date, amount, qty, unit_price, account_id, account_to_id } = values;
  const isExpense = values.etype === 'expense';
  const isTransfer = values.etype === 'transfer';
  return {
    entry_date:
      !readDay(entry_date) && (entry_date ? dayError(entry_date) : 'entries.create.validation.dateRequired'),
    amount: checkAmount(amount.trim()),
    category_id: !isTransfer && !values.category_id && 'entries.create.validation.categoryRequired',
    on_behalf_party_id:
      isExpense &&
      values.on_behalf_kind === 'party' &&
      values.on_behalf_party_id === null &&
      'entries.create.validation.oboPartyRequired',
    ...(values.item_id !== null && { qty: checkQty(qty), unit_price: checkPrice(unit_price, values) }),
    ...(needsAccount && {
      account_id: !account_id && 'entries.create.validation.accountRequired',
      account_to_id: isTransfer && account_id !== null && checkDestination(account_id, account_to_id),
    }),
  };
}

function checkAmount(amount: string) {
  if (!isValidAmount(amount)) return 'entries.create.validation.validAmount';
  return !isAboveZero(amount) && 'entries.create.validation.amountPositive';
}

function checkQty(qty: string) {
  if (!isValidQty(qty)) return 'entries.create.validation.qtyRequired';
  return !isAboveZero(qty) && 'entries.create.validation.qtyPositive';
}

/** Items taken from stock need no price, as their cost is known. */
function checkPrice(price: string, { stock_direction }: EntryValues) {
  const isValid = price === '' ? stock_direction === 'out' : isValidAmount(price) && isAboveZero(price);
  return !isValid && 'entries.create.validation.unitPriceRequired';
}

function checkDestination(from: number, to: number | null) {
  if (to === null) return 'entries.create.validation.accountRequired';
  return from === to && 'entries.create.validation.sameAccount';
}
