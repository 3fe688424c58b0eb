import type { Day } from '../../common/values/days';
import { notFound, Refusal } from '../core/refusal';
import { type Store, table } from '../core/store';
import { accountFor, accounts, moneyAccountOf } from './accounts';
import { type AssetRegistration, registerAsset, requireSalvage } from './assets';
import { accountOfCategory, type Category, categories } from './categories';
import { availableMoney, type Posting, post, requireMoney, reverse } from './journal';
import { type LenderLoan, lenderLoans } from './loans';
import { type Money, moneyText, type Quantity, splitByWeights } from './money';
import { parties, partyOf } from './parties';
import { requireOpenDay } from './periods';
import { projects } from './projects';
import { badFields } from './refusals';
import { costOfUse, type Item, items, type Movement, type Position, requireStockOn, stock } from './stock';
import type { User } from './tenants';

/** The cash book: expenses, income, and transfers between the company's own accounts. */

export interface Split {
  id: number;
  account_id: number;
  direction: 'source' | 'destination';
  amount: Money;
  /** False if an edit has replaced it. */
  active: boolean;
}

interface Version {
  id: number;
  version_no: number;
  journal_entry_id: number;
  reversal_je_id: number;
  snapshot: {
    amount: Money;
    description: string;
    category_id: number | null;
    splits: { account_id: number; amount: Money }[];
  };
  reason: string;
  at: number;
}

export interface Entry {
  id: number;
  etype: 'expense' | 'income' | 'transfer' | 'loan_in' | 'loan_out';
  entry_date: Day;
  amount: Money;
  status: 'posted' | 'draft' | 'submitted' | 'pending';
  category: number | null;
  party: number | null;
  project_id: number | null;
  description: string;
  on_behalf_kind: 'business' | 'party';
  on_behalf_party: number | null;
  item: number | null;
  qty: Quantity | null;
  unit_price: Money | null;
  stock_direction: 'in' | 'out';
  created_at: number;
  splits: Split[];
  current_version: number;
  versions: Version[];
  /** Journal entry of the current version; null for drafts. */
  journal_entry_id: number | null;
  asset_id: number | null;
  /** Allocations of its cost to projects and cost centers. */
  spreads: { type: string; shares: readonly Share[]; journal_entry_id: number }[];
}

interface Share {
  project_id?: number;
  cost_center_id?: number;
  weight: number;
}

/** Fields of an entry in a request. */
export interface EntryInput {
  etype: 'expense' | 'income' | 'transfer';
  entry_date: Day;
  amount: Money;
  category_id: number | null;
  party_id: number | null;
  project_id?: number | null;
  description: string;
  splits: { account_id: number; direction: Split['direction']; amount: Money }[];
  on_behalf_kind?: Entry['on_behalf_kind'];
  on_behalf_party_id?: number | null;
  item_id?: number | null;
  qty?: Quantity | null;
  unit_price?: Money | null;
  stock_direction?: Entry['stock_direction'];
  lender_party_id?: number | null;
  register_asset?: AssetRegistration;
}

/** A company's entries in order of creation. The id is the position, starting from 1. */
export const entries = table((): Entry[] => []);

export function entryOf(books: Store, id: number): Entry {
  const entry = books.get(entries)[id - 1];
  if (!entry) throw notFound('Entry');
  return entry;
}

/** Who posts an entry, and when. `at` is only set for sample entries, which were entered in the past. */
export interface EntryAuthor {
  user: User | null;
  at?: number;
}

const usesStockOnly = (item: Item | null, { stock_direction }: Pick<EntryInput, 'stock_direction'>) =>
  item?.is_inventoriable === true && stock_direction === 'out';

/** Validates an entry, and returns its category and item. */
function validate(
  books: Store,
  input: EntryInput,
  { user }: EntryAuthor,
): { category: Category | null; item: Item | null } {
  if (input.amount <= 0) throw badFields({ amount: 'Amount must be greater than zero.' });
  const category = input.etype === 'transfer' ? null : categoryFor(books, input);
  const item =
    input.etype === 'expense' && input.item_id ? (books.get(items).get(input.item_id) ?? null) : null;
  if (input.etype === 'expense' && input.item_id) {
    if (!item) throw badFields({ item_id: 'This item does not exist.' });
    if (!input.qty) throw badFields({ qty: 'Enter a quantity.' });
    if (input.stock_direction !== 'out' && !input.unit_price) {
      throw badFields({ unit_price: 'Enter the price of one unit.' });
    }
  }
  if (input.party_id && !books.get(parties).has(input.party_id)) throw notFound('Party');
  if (input.project_id && !books.get(projects).has(input.project_id)) throw notFound('Project');
  if (input.on_behalf_kind === 'party' && !books.get(parties).has(input.on_behalf_party_id ?? 0)) {
    throw badFields({ on_behalf_party_id: 'Choose the party on whose behalf this was paid.' });
  }
  if (user) {
    const isLocked = (locks: User['category_locks'], id?: number | null) => {
      const open = locks.get(books.tenantId) ?? [];
      return Boolean(id) && open.length > 0 && !open.includes(id as number);
    };
    if (isLocked(user.category_locks, category?.id)) {
      throw new Refusal(403, 'You may not post to this category.');
    }
    if (isLocked(user.project_locks, input.project_id)) {
      throw new Refusal(403, 'You may not post to this project.');
    }
  }
  checkSplits(books, input, usesStockOnly(item, input));
  return { category, item };
}

function categoryFor(books: Store, { category_id, etype }: EntryInput): Category {
  const category = books.get(categories).get(category_id ?? 0);
  if (!category || category.kind !== etype) throw badFields({ category_id: `Choose an ${etype} category.` });
  return category;
}

function checkSplits(books: Store, { etype, amount, splits }: EntryInput, withoutMoney: boolean): void {
  if (withoutMoney) {
    if (splits.length > 0) throw badFields({ splits: 'Using stock moves no money.' });
    return;
  }
  const moved = { source: 0, destination: 0 };
  for (const split of splits) {
    moneyAccountOf(books, split.account_id, 'splits');
    if (split.amount <= 0) throw badFields({ splits: 'Every money account needs an amount.' });
    moved[split.direction] += split.amount;
  }
  const [out, into] = [etype === 'income' ? 0 : amount, etype === 'expense' ? 0 : amount];
  if (moved.source !== out || moved.destination !== into) {
    throw badFields({ splits: 'The money accounts do not add up to the amount.' });
  }
  if (etype === 'transfer' && splits.every(({ account_id }) => account_id === splits[0]?.account_id)) {
    throw badFields({ splits: 'Choose two different accounts.' });
  }
}

export const activeSplits = ({ splits }: Entry): Split[] => splits.filter(({ active }) => active);

/** Postings of an entry on the money accounts. */
function moneyPostings(
  splits: readonly { account_id: number; direction: Split['direction']; amount: Money }[],
): Posting[] {
  return splits.map(({ account_id, direction, amount }) => ({
    account_id,
    amount: direction === 'destination' ? amount : -amount,
  }));
}

/**
 * Shortages on money accounts because of a change. Either a lender covers them, or the entry is refused. Mobile
 * wallets can't receive loans, and credit cards may be overdrawn.
 */
function shortages(
  books: Store,
  now: readonly Posting[],
  before: readonly Posting[],
  day: Day,
  lenderId?: number | null,
) {
  const change = new Map<number, Money>();
  for (const { account_id, amount } of now) change.set(account_id, (change.get(account_id) ?? 0) + amount);
  for (const { account_id, amount } of before) change.set(account_id, (change.get(account_id) ?? 0) - amount);
  return [...change].flatMap(([account_id, amount]) => {
    const account = books.get(accounts).get(account_id);
    const balance = availableMoney(books, account_id, day);
    if (!account || account.kind === 'card' || amount >= 0 || balance + amount >= 0) return [];
    const balanceText = `${account.name} holds only ${moneyText(balance)}`;
    if (account.kind === 'mobile_money') {
      throw new Refusal(409, `${balanceText}. Move money to this wallet first.`);
    }
    if (!lenderId) {
      throw new Refusal(409, `${balanceText}. Choose a party that lends the rest (lender_party_id).`);
    }
    partyOf(books, lenderId);
    return { account_id, missing: -(balance + amount) };
  });
}

/** Creates and posts an entry. */
export function createEntry(books: Store, input: EntryInput, by: EntryAuthor) {
  const { category, item } = validate(books, input, by);
  requireOpenDay(books, input.entry_date);
  const position = item ? books.get(stock).position(item.id) : null;
  const amount =
    item && position && usesStockOnly(item, input) ? costOfUse(item, position, input.qty ?? 0) : input.amount;
  if (item && usesStockOnly(item, input)) requireStockOn(books, item, input.qty ?? 0, input.entry_date);
  if (input.register_asset && (input.etype !== 'expense' || item)) {
    throw new Refusal(400, 'Only an expense without an item becomes an asset.');
  }
  if (input.register_asset) requireSalvage(amount, input.register_asset.salvage);
  if (input.etype !== 'income') {
    for (const { account_id, missing } of shortages(
      books,
      moneyPostings(input.splits),
      [],
      input.entry_date,
      input.lender_party_id,
    )) {
      borrow(books, input.lender_party_id as number, account_id, missing, input.entry_date, by);
    }
  }

  const entry = addEntry(books, input.etype, input.entry_date, fieldsOf(input, amount, item), by);
  if (input.on_behalf_kind === 'party') {
    entry.on_behalf_kind = 'party';
    entry.on_behalf_party = input.on_behalf_party_id ?? null;
  }
  if (input.register_asset) {
    entry.asset_id = registerAsset(books, amount, input.register_asset, { purchase_entry_id: entry.id }).id;
  }
  postEntry(books, entry, item, by);
  return {
    entry,
    asset_id: entry.asset_id,
    suggest_register_asset: category?.is_asset_khat === true && entry.asset_id === null,
  };
}

/** Fields that are set when an entry is created or changed. */
type Fields = Pick<
  Entry,
  | 'amount'
  | 'category'
  | 'party'
  | 'project_id'
  | 'description'
  | 'item'
  | 'qty'
  | 'unit_price'
  | 'stock_direction'
> & { splits: Split[] };

function fieldsOf(input: EntryInput, amount: Money, item: Item | null): Fields {
  return {
    amount,
    category: input.etype === 'transfer' ? null : input.category_id,
    party: input.party_id,
    project_id: input.project_id ?? null,
    description: input.description,
    item: item?.id ?? null,
    qty: item ? (input.qty ?? null) : null,
    unit_price: item ? (input.unit_price ?? null) : null,
    stock_direction: input.stock_direction ?? 'in',
    splits: input.splits.map(({ account_id, direction, amount }) => newSplit(account_id, direction, amount)),
  };
}

const newSplit = (account_id: number, direction: Split['direction'], amount: Money): Split => ({
  id: 0,
  account_id,
  direction,
  amount,
  active: true,
});

const NONE: never[] = [];

/** Lists all fields, which is several times faster than spreading them: thousands are created at every start. */
function addEntry(
  books: Store,
  etype: Entry['etype'],
  entry_date: Day,
  fields: Fields,
  { at }: EntryAuthor,
): Entry {
  const all = books.get(entries);
  const entry: Entry = {
    id: all.length + 1,
    etype,
    entry_date,
    amount: fields.amount,
    status: 'posted',
    category: fields.category,
    party: fields.party,
    project_id: fields.project_id,
    description: fields.description,
    on_behalf_kind: 'business',
    on_behalf_party: null,
    item: fields.item,
    qty: fields.qty,
    unit_price: fields.unit_price,
    stock_direction: fields.stock_direction,
    created_at: at ?? Date.now(),
    splits: fields.splits,
    current_version: 1,
    versions: NONE,
    journal_entry_id: null,
    asset_id: null,
    spreads: NONE,
  };
  numberSplits(entry);
  all.push(entry);
  return entry;
}

/** Ids grow with the position of the split. */
function numberSplits({ id, splits }: Entry): void {
  for (let index = 0; index < splits.length; index++) (splits[index] as Split).id = id * 1000 + index + 1;
}

/** Creates an entry without posting it. */
export function draftEntry(books: Store, input: EntryInput, by: EntryAuthor): Entry {
  const entry = addEntry(books, input.etype, input.entry_date, fieldsOf(input, input.amount, null), by);
  entry.status = 'draft';
  return entry;
}

function postEntry(books: Store, entry: Entry, item: Item | null, { user, at }: EntryAuthor): void {
  const posted = post(books, postingsOf(books, entry, item), {
    type: 'entry',
    id: entry.id,
    date: entry.entry_date,
    memo: entry.description,
    by: user?.person.id ?? null,
    at: at ?? Date.now(),
  });
  entry.journal_entry_id = posted.id;
  const isForParty = entry.on_behalf_kind === 'party' && entry.stock_direction === 'in';
  if (!item || !entry.qty || isForParty) return;
  const sign = entry.stock_direction === 'in' ? 1 : -1;
  books.get(stock).move({
    item_id: item.id,
    qty: sign * entry.qty,
    value: item.is_inventoriable ? sign * entry.amount : 0,
    kind: entry.stock_direction === 'in' ? 'purchase' : 'use',
    journal_entry_id: posted.id,
    date: entry.entry_date,
  });
}

function postingsOf(books: Store, entry: Entry, item: Item | null): Posting[] {
  const money = moneyPostings(activeSplits(entry));
  const { amount, party: party_id } = entry;
  if (entry.etype === 'transfer') return money;
  if (entry.etype === 'income') return [...money, posting(books, entry, -amount)];
  if (entry.etype === 'loan_in' || entry.etype === 'loan_out') {
    const owed = entry.etype === 'loan_in' ? -amount : amount;
    return [...money, { account_id: accountFor(books, 'lender_loans').id, amount: owed, party_id }];
  }
  const inventory = item ? accountFor(books, 'inventory').id : 0;
  const from = usesStockOnly(item, entry) ? [{ account_id: inventory, amount: -amount }] : money;
  if (entry.on_behalf_kind === 'party') {
    const account_id = personalAccount(books, entry.on_behalf_party as number);
    return [{ account_id, amount, party_id: entry.on_behalf_party }, ...from];
  }
  if (entry.asset_id) {
    return [{ account_id: accountFor(books, 'fixed_assets').id, amount, party_id }, ...from];
  }
  const intoStock = item?.is_inventoriable && entry.stock_direction === 'in';
  return [intoStock ? { account_id: inventory, amount, party_id } : posting(books, entry, amount), ...from];
}

/** Posting on the account of the entry's category. */
function posting(books: Store, { category: id, party, project_id }: Entry, amount: Money): Posting {
  const category = books.get(categories).get(id ?? 0) as Category;
  const account_id = accountOfCategory(books, category);
  return { account_id, amount, party_id: party, category_id: category.id, project_id };
}

/** Account for what a party owes after the company paid for them. Owners and employees have accounts of their own. */
export function personalAccount(books: Store, partyId: number): number {
  const { roles } = partyOf(books, partyId);
  if (roles.includes('owner')) return accountFor(books, 'owner_personal').id;
  return accountFor(books, roles.includes('employee') ? 'salary_personal' : 'party_wallet').id;
}

function borrow(
  books: Store,
  lender: number,
  account: number,
  amount: Money,
  day: Day,
  by: EntryAuthor,
): void {
  enterLoan(books, 'loan_in', day, { lender, account, amount, description: 'Covers a cash shortfall' }, by);
  books.get(lenderLoans).push({
    id: books.next('lender-loan'),
    lender_party_id: lender,
    account_id: account,
    taken_on: day,
    principal: amount,
    settled_on: null,
  });
}

function enterLoan(
  books: Store,
  etype: 'loan_in' | 'loan_out',
  day: Day,
  loan: { lender: number; account: number; amount: Money; description: string },
  by: EntryAuthor,
): void {
  const direction = etype === 'loan_in' ? 'destination' : 'source';
  const fields: Fields = {
    amount: loan.amount,
    category: null,
    party: loan.lender,
    project_id: null,
    description: loan.description,
    item: null,
    qty: null,
    unit_price: null,
    stock_direction: 'in',
    splits: [newSplit(loan.account, direction, loan.amount)],
  };
  postEntry(books, addEntry(books, etype, day, fields, by), null, by);
}

/** Repays a loan to its lender from a money account. */
export function repayLender(
  books: Store,
  loan: LenderLoan,
  accountId: number,
  day: Day,
  by: EntryAuthor,
): void {
  if (loan.settled_on) throw new Refusal(409, 'This loan has been settled already.');
  const account = moneyAccountOf(books, accountId, 'money_account_id').id;
  requireMoney(books, account, loan.principal);
  const { lender_party_id: lender, principal: amount } = loan;
  enterLoan(books, 'loan_out', day, { lender, account, amount, description: 'Loan paid back' }, by);
  loan.settled_on = day;
}

export type EntryChange = Omit<
  EntryInput,
  'etype' | 'entry_date' | 'on_behalf_kind' | 'on_behalf_party_id' | 'register_asset'
> & {
  reason: string;
};

/** Reverses the posted entry and posts the changed one on the same day. The previous state is kept as a version. */
export function updateEntry(books: Store, entry: Entry, change: EntryChange, by: EntryAuthor): void {
  if (entry.status !== 'posted' || entry.journal_entry_id === null) {
    throw new Refusal(409, 'Only posted entries can be edited.');
  }
  if (entry.etype === 'loan_in' || entry.etype === 'loan_out') {
    throw new Refusal(409, 'Loans are settled under Cash Integrity, not edited here.');
  }
  const keptItem = change.item_id === undefined && change.qty === undefined;
  const input: EntryInput = {
    ...change,
    etype: entry.etype,
    entry_date: entry.entry_date,
    on_behalf_kind: entry.on_behalf_kind,
    on_behalf_party_id: entry.on_behalf_party,
    stock_direction: change.stock_direction ?? entry.stock_direction,
    ...(keptItem && { item_id: entry.item, qty: entry.qty, unit_price: entry.unit_price }),
  };
  const { item } = validate(books, input, by);
  if (entry.asset_id && change.amount !== entry.amount) {
    throw badFields({
      amount: `This purchase is fixed asset #${entry.asset_id}; its cost stands on the register.`,
    });
  }
  const movement = books.get(stock).movements.find((one) => one.journal_entry_id === entry.journal_entry_id);
  const amount = amountAfter(books, input, item, movement);
  requireOpenDay(books, entry.entry_date);
  const before = moneyPostings(activeSplits(entry));
  for (const { account_id, missing } of shortages(
    books,
    moneyPostings(input.splits),
    before,
    entry.entry_date,
    change.lender_party_id,
  )) {
    borrow(books, change.lender_party_id as number, account_id, missing, entry.entry_date, by);
  }

  const at = by.at ?? Date.now();
  const reversal = reverse(books, entry.journal_entry_id, { by: by.user?.person.id ?? null, at });
  if (movement) {
    const { qty, value } = movement;
    books.get(stock).move({ ...movement, qty: -qty, value: -value, journal_entry_id: reversal.id });
  }
  const previousVersion: Version = {
    id: books.next('version'),
    version_no: entry.current_version,
    journal_entry_id: entry.journal_entry_id,
    reversal_je_id: reversal.id,
    snapshot: {
      amount: entry.amount,
      description: entry.description,
      category_id: entry.category,
      splits: activeSplits(entry).map(({ account_id, amount }) => ({ account_id, amount })),
    },
    reason: change.reason,
    at,
  };
  for (const split of entry.splits) split.active = false;
  const { splits, ...fields } = fieldsOf(input, amount, item);
  Object.assign(entry, fields, {
    splits: [...entry.splits, ...splits],
    versions: [...entry.versions, previousVersion],
    current_version: entry.current_version + 1,
  });
  numberSplits(entry);
  postEntry(books, entry, item, by);
  // Repeats the allocations to projects and cost centers with the same weights.
  const { spreads } = entry;
  entry.spreads = NONE;
  for (const { journal_entry_id, shares, type } of spreads) {
    reverse(books, journal_entry_id, { by: by.user?.person.id ?? null, at });
    allocate(books, entry, shares, type, by);
  }
}

/** Checks whether the stock allows the change, and returns the amount of the changed entry. */
function amountAfter(
  books: Store,
  input: EntryInput,
  item: Item | null,
  movement: Movement | undefined,
): Money {
  const positionWithout = (itemId: number): Position => {
    const { qty, value } = books.get(stock).position(itemId);
    return movement?.item_id === itemId
      ? { qty: qty - movement.qty, value: value - movement.value }
      : { qty, value };
  };
  if (movement && movement.qty > 0) {
    const keptQty = item?.id === movement.item_id && input.stock_direction !== 'out' ? (input.qty ?? 0) : 0;
    if (positionWithout(movement.item_id).qty + keptQty < 0) {
      throw badFields({ qty: 'Part of this purchase has been used already.' });
    }
  }
  if (!item || !usesStockOnly(item, input)) return input.amount;
  // If item and quantity stay the same, the cost does too, instead of being calculated from today's stock.
  const isSameUse = movement?.item_id === item.id && movement.qty === -(input.qty ?? 0);
  return isSameUse ? -movement.value : costOfUse(item, positionWithout(item.id), input.qty ?? 0);
}

/** Allocates a posted expense to projects or cost centers, without changing the company's result. */
export function allocate(
  books: Store,
  entry: Entry,
  shares: readonly Share[],
  type: string,
  { user }: EntryAuthor,
) {
  if (entry.status !== 'posted' || entry.etype !== 'expense' || entry.on_behalf_kind === 'party') {
    throw new Refusal(400, 'Only a posted expense of the business can be spread.');
  }
  if (entry.spreads.some((one) => one.type === type))
    throw new Refusal(409, 'The cost of this entry has been spread already.');
  const category = books.get(categories).get(entry.category ?? 0) as Category;
  const posting = {
    account_id: accountOfCategory(books, category),
    category_id: category.id,
    party_id: entry.party,
    project_id: entry.project_id,
  };
  const amounts = splitByWeights(
    entry.amount,
    shares.map(({ weight }) => weight),
  );
  const parts = shares.map(({ weight: _, ...to }, index) => ({
    ...posting,
    ...to,
    amount: amounts[index] ?? 0,
  }));
  const deduction = { ...posting, amount: -entry.amount };
  const posted = post(books, [...parts.filter(({ amount }) => amount !== 0), deduction], {
    type,
    id: entry.id,
    date: entry.entry_date,
    memo: `Spreads entry #${entry.id}`,
    by: user?.person.id ?? null,
  });
  entry.spreads = [...entry.spreads, { type, shares, journal_entry_id: posted.id }];
  return posted;
}
