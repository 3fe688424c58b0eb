import { addDays, type Day, daysBetween, monthEnd, today, weekdayOf } from '../../../common/values/days';
import { pastTimeAt } from '../../core/days';
import type { Store } from '../../core/store';
import { pick, seededRandom, weightedPicker } from '../../crm/random';
import { accountByCode, accountFor, addAccount } from '../accounts';
import { addBill, type PaymentRun, payables, paymentRuns, postBill, postPaymentRun } from '../bills';
import { countCash } from '../cash';
import { categoryByText } from '../categories';
import { runDepreciation } from '../depreciation';
import { dueDate, totalsOf } from '../documents';
import { createEntry, draftEntry, type EntryInput, entries, type Split, updateEntry } from '../entries';
import { addInvoice, type Invoice, postInvoice, postReceipt } from '../invoices';
import { journal, post } from '../journal';
import { costOf, type Money, type Quantity, taka } from '../money';
import type { Party } from '../parties';
import { addProject, allocationRules } from '../projects';
import { addItem, type Item, stock } from '../stock';
import { taxCodes } from '../taxCodes';
import { certifyWithholding, withheldFrom, withholdingCode } from '../withholding';
import { addSampleParties } from './addSampleParties';
import { fillOfficeBooks } from './office';

/** The books of a honey trader, who sells online every day and to shops on account. */

const GOODS: [
  name: string,
  bengali: string,
  unit: string,
  cost: number,
  price: number,
  popularity: number,
][] = [
  ['Sundarban honey 1 kg', 'সুন্দরবনের মধু ১ কেজি', 'jar', 620, 1180, 9],
  ['Sundarban honey 500 g', 'সুন্দরবনের মধু ৫০০ গ্রাম', 'jar', 325, 640, 8],
  ['Mustard flower honey 1 kg', 'সরিষা ফুলের মধু ১ কেজি', 'jar', 340, 680, 6],
  ['Black seed honey 500 g', 'কালোজিরা ফুলের মধু ৫০০ গ্রাম', 'jar', 410, 820, 4],
  ['Ghee 500 g', 'গাওয়া ঘি ৫০০ গ্রাম', 'jar', 560, 890, 4],
  ['Date molasses 1 kg', 'খেজুরের গুড় ১ কেজি', 'pack', 260, 450, 3],
  ['Ajwa dates 500 g', 'আজওয়া খেজুর ৫০০ গ্রাম', 'box', 690, 1050, 2],
];
const SALES_A_DAY = 33;
const MONTHS = 'January February March April May June July August September October November December'.split(
  ' ',
);
const QUANTITY_SUFFIXES = ['', ' × 1', ' × 2', ' × 3', ' × 4'];

export function fillHoneyTraderBooks(books: Store) {
  const random = seededRandom(20_260);
  const between = (low: number, high: number) => Math.round(low + random() * (high - low));
  const last = today();
  const now = Date.now();

  const account = (code: string) => accountByCode(books, code)?.id as number;
  const wallets = addAccount(books, {
    code: '1140',
    name: 'Mobile Wallets',
    name_bn: 'মোবাইল ওয়ালেট',
    acct_type: 'asset',
  });
  const wallet = (code: string, name: string) =>
    addAccount(books, { code, name, acct_type: 'asset', kind: 'mobile_money', parent: wallets.id }).id;
  const [cash, bank, bkash, nagad] = [
    account('1000'),
    account('1100'),
    wallet('1150', 'bKash Merchant'),
    wallet('1160', 'Nagad Merchant'),
  ];
  addAccount(books, { code: '1170', name: 'Company Credit Card', acct_type: 'liability', kind: 'card' });
  const dollars = addAccount(books, {
    code: '1120',
    name: 'Export Account (USD)',
    name_bn: 'রপ্তানি হিসাব',
    acct_type: 'asset',
    kind: 'bank',
    currency_code: 'USD',
  }).id;
  addAccount(books, {
    code: '1190',
    name: 'Old Savings Account',
    acct_type: 'asset',
    kind: 'bank',
    active: false,
  });

  const category = (name: string) => categoryByText(books, name)?.id as number;
  const sales = category('Sales');
  const goodsCategory = category('Cost of Goods Sold');
  const balance = (id: number) => books.get(journal).balance(id);
  const { shops, vendors, staff, owners, lender, buyers } = addSampleParties(books, 90);
  const vendor = (index: number) => vendors[index] as Party;

  const goods = GOODS.map(([name, bengali, unit, cost, price]) => ({
    name,
    bengali,
    cost: taka(cost),
    price: taka(price),
    item: addItem(books, {
      name,
      unit,
      category: goodsCategory,
      is_inventoriable: true,
      low_stock_qty: 20_000,
    }),
  }));
  const chooseGoods = weightedPicker(goods.map((one, index) => [one, GOODS[index]?.[5] ?? 1]));
  const tea = addItem(books, { name: 'Tea for the shop', unit: 'kg', category: category('Other Expenses') });
  addItem(books, { name: 'Gift basket', category: goodsCategory, active: false });

  const fair = addProject(books, {
    name: 'Winter honey fair',
    note: 'Stall, leaflets and tasting at three fairs',
    estimated_total_cost: taka(180_000),
    contract_value: taka(320_000),
  });
  const shop = addProject(books, { name: 'New shop in Uttara', estimated_total_cost: taka(650_000) });
  addProject(books, { name: 'Export to Dubai', status: 'paused' });
  const ratios = { [fair.id]: '30.0000', [shop.id]: '70.0000' };
  books
    .get(allocationRules)
    .push({ id: 1, name: 'Fair and new shop', method: 'ratio', ratios, active: true });
  addProject(books, { name: 'Old website', status: 'closed' });

  /** Time of entry, 10 minutes after the previous entry of the day. */
  let openingTime = 0;
  let entryCount = 0;
  const nextEntryTime = () => Math.min(openingTime + entryCount++ * 600_000, now);

  const enter = (
    day: Day,
    input: Partial<EntryInput> & Pick<EntryInput, 'etype' | 'amount' | 'description'>,
  ) =>
    createEntry(
      books,
      { entry_date: day, category_id: null, party_id: null, splits: [], ...input },
      { user: null, at: nextEntryTime() },
    );
  const spend = (
    day: Day,
    name: string,
    amount: Money,
    description: string,
    more: Partial<EntryInput> = {},
  ) => {
    const from = amount < taka(8000) && balance(cash) > amount ? cash : bank;
    const splits: EntryInput['splits'] = [{ account_id: from, direction: 'source', amount }];
    return enter(day, {
      etype: 'expense',
      amount,
      description,
      category_id: category(name),
      splits,
      ...more,
    });
  };
  const transferToBank = (day: Day, from: number, amount: Money, description: string) =>
    enter(day, {
      etype: 'transfer',
      amount,
      description,
      splits: [
        { account_id: from, direction: 'source', amount },
        { account_id: bank, direction: 'destination', amount },
      ],
    });

  /** Items sold during a day, which are taken out of the stock in the evening. */
  const sold = new Map<Item, Quantity>();
  const restock = (day: Day) => {
    for (const { item, cost, name } of goods) {
      if (books.get(stock).position(item.id).qty > 160_000) continue;
      const qty = between(38, 52) * 10_000;
      // Rounded to whole paisa, the smallest amount that banks transfer.
      const unit_price = Math.round((cost * (0.94 + random() * 0.12)) / 100) * 100;
      const from = vendor(name.startsWith('Ghee') ? 4 : name.startsWith('Ajwa') ? 3 : 0);
      const bought = { item_id: item.id, qty, unit_price, party_id: from.id };
      spend(
        day,
        'Cost of Goods Sold',
        costOf(qty, unit_price),
        `${name}, ${qty / 1000} ${item.unit}`,
        bought,
      );
    }
  };

  const sellOnline = (day: Day) => {
    const weekend = weekdayOf(day) === 5;
    const count = Math.round(SALES_A_DAY * (weekend ? 0.6 : 1) * (0.85 + random() * 0.3));
    for (let sale = 0; sale < count; sale++) {
      const { item, name, bengali, price } = chooseGoods(random());
      const qty = random() < 0.7 ? 1 : between(2, 4);
      const amount = price * qty;
      const into = [bkash, bkash, nagad, cash, bank][Math.floor(random() * 5)] as number;
      sold.set(item, (sold.get(item) ?? 0) + qty * 1000);
      const input: EntryInput = {
        etype: 'income',
        entry_date: day,
        amount,
        category_id: sales,
        party_id: random() < 0.6 ? pick(buyers, random()).id : null,
        project_id: random() < 0.01 ? fair.id : null,
        description: (random() < 0.3 ? bengali : name) + QUANTITY_SUFFIXES[qty],
        splits: [{ account_id: into, direction: 'destination', amount }],
      };
      createEntry(books, input, { user: null, at: nextEntryTime() });
    }
    const delivery = taka(between(9, 22) * 60);
    enter(day, {
      etype: 'income',
      amount: delivery,
      category_id: category('Delivery Charge Income'),
      description: 'Delivery charges of the day',
      splits: [{ account_id: bkash, direction: 'destination', amount: delivery }],
    });
  };

  const takeFromStock = (day: Day) => {
    for (const [item, qty] of sold) {
      const input = { item_id: item.id, qty, stock_direction: 'out' as const, category_id: goodsCategory };
      enter(day, { etype: 'expense', amount: taka(1), description: `${item.name}, sold`, ...input });
    }
    sold.clear();
  };

  /** Invoices by the day on which they will be paid. */
  const expectedPayments = new Map<Day, Invoice[]>();
  const sellToShops = (day: Day) => {
    if (random() > 0.55) return;
    const party = pick(shops, random());
    const { item, name, price } = chooseGoods(random());
    const qty = between(12, 48) * 1000;
    if (books.get(stock).position(item.id).qty < qty * 2) return;
    const vat5 = books.get(taxCodes).find(({ code }) => code === 'VAT5')?.id ?? null;
    const taxed = name.startsWith('Ghee') || name.startsWith('Ajwa');
    const invoice = addInvoice(books, {
      party_id: party.id,
      invoice_date: day,
      memo: `${name}, ${qty / 1000} ${item.unit}`,
      lines: [
        { description: name, qty, unit_price: Math.round(price * 0.82), tax_code_id: taxed ? vat5 : null },
      ],
    });
    postInvoice(books, invoice, null, nextEntryTime());
    sold.set(item, (sold.get(item) ?? 0) + qty);
    const late = random() < 0.12 ? between(30, 110) : between(-6, 12);
    const payday = addDays(dueDate(day, party.payment_terms_days), late);
    const due = payday <= day ? addDays(day, 1) : payday;
    expectedPayments.set(due, [...(expectedPayments.get(due) ?? []), invoice]);
  };
  const collectPayments = (day: Day) => {
    for (const { id, party_id, lines } of expectedPayments.get(day) ?? []) {
      const total = totalsOf(lines).gross;
      postReceipt(
        books,
        {
          party_id,
          receipt_date: day,
          total,
          applications: [{ invoice_id: id, amount: total }],
          account_id: bank,
        },
        null,
        nextEntryTime(),
      );
    }
  };

  const recurringBills: [
    every: number,
    vendor: number,
    category: string,
    description: string,
    low: number,
    high: number,
  ][] = [
    [9, 1, 'Packaging', 'Jars, cartons and bubble wrap', 14_000, 42_000],
    [7, 2, 'Courier Charges', 'Parcels of the week', 18_000, 31_000],
    [15, 5, 'Social Media Ads', 'Campaign of two weeks', 22_000, 46_000],
  ];
  const takeBills = (day: Day, index: number) => {
    for (const [every, from, name, description, low, high] of recurringBills) {
      if (index % every !== every - 1) continue;
      const price = taka(between(low, high));
      const bill = addBill(books, {
        party_id: vendor(from).id,
        bill_date: day,
        expense_category_code: name,
        vendor_invoice_no: `V-${from}${String(index).padStart(4, '0')}`,
        memo: description,
        lines: [{ description, qty: 1000, unit_price: price, tax_code_id: null }],
      });
      postBill(books, bill, null, nextEntryTime());
    }
  };
  const payBills = (day: Day, index: number) => {
    if (index % 10 !== 0) return;
    // Some bills are paid late.
    const due = payables(books, day).filter(
      ({ due_date, id }) => due_date <= day && (id % 13 || daysBetween(due_date, day) > 75),
    );
    const total = due.reduce((sum, { amount }) => sum + amount, 0);
    if (due.length === 0 || total > balance(bank)) return;
    const run: PaymentRun = {
      id: books.next('payment-run'),
      status: 'approved',
      payment_method: 'beftn',
      run_date: day,
      cash_account_id: bank,
      memo: '',
      applications: due.map(({ id, party_id, amount }) => {
        const bill = { bill_id: id, party_id, amount };
        return { ...bill, ...withhold(books, { ...bill, day }) };
      }),
      payouts: [],
      journal_entry_id: null,
    };
    books.get(paymentRuns).push(run);
    postPaymentRun(books, run, null, nextEntryTime());
  };

  const enterExpenses = (day: Day, index: number) => {
    const date = Number(day.slice(8));
    const month = MONTHS[Number(day.slice(5, 7)) - 1];
    if (date === 3)
      spend(day, 'Shop Rent', taka(45_000), `${month} rent, Mirpur 10 shop`, { party_id: vendor(6).id });
    if (date === 5) {
      for (const [index, { id }] of staff.entries()) {
        spend(day, 'Salaries', taka(16_000 + index * 2500), `${month} salary`, { party_id: id });
      }
    }
    if (date === 9)
      spend(day, 'Electricity', taka(between(5200, 9800)), 'Prepaid meter, Mirpur shop', {
        party_id: vendor(7).id,
      });
    if (date === 10)
      spend(day, 'Internet and Phone', taka(2100), `${month} internet`, { party_id: vendor(8).id });
    if (date === 28) spend(day, 'Bank Charges', taka(between(230, 1150)), 'Account maintenance');
    if (index % 4 === 0) spend(day, 'Other Expenses', taka(between(180, 900)), 'Tea and snacks');
    if (index % 45 === 7) {
      spend(day, 'Other Expenses', taka(560), 'Tea, 1 kg', {
        item_id: tea.id,
        qty: 1000,
        unit_price: taka(560),
      });
    }
    if (index % 60 === 20)
      spend(day, 'Leaflets and Banners', taka(between(6000, 14_000)), 'Fair stall', { project_id: fair.id });
    if (index % 90 === 40 && index > 400) {
      spend(day, 'Other Expenses', taka(between(30_000, 70_000)), 'Fitting out the new shop', {
        project_id: shop.id,
      });
    }
    if (index % 75 === 12) {
      const owner = pick(owners, random());
      const forOwner = { on_behalf_kind: 'party' as const, on_behalf_party_id: owner.id };
      spend(day, 'Other Expenses', taka(between(2000, 9000)), 'Household shopping', forOwner);
    }
    const bought = EQUIPMENT[index];
    if (bought) {
      const [name, price, life_months] = bought;
      const register_asset = { name, life_months, salvage: 0, start_on: day };
      spend(day, 'Equipment', taka(price), name, { party_id: vendor(9).id, register_asset });
    }
    for (const [from, name] of [
      [cash, 'Cash'],
      [bkash, 'bKash'],
      [nagad, 'Nagad'],
    ] as const) {
      const round = Math.floor(balance(from) / taka(10_000)) * taka(10_000);
      if (round >= taka(from === cash ? 60_000 : 90_000))
        transferToBank(day, from, round - taka(20_000), `${name} to City Bank`);
    }
    // The owners withdraw surplus money at the end of each quarter.
    if (day === monthEnd(day) && Number(day.slice(5, 7)) % 3 === 0 && balance(bank) > taka(1_500_000)) {
      const amount = balance(bank) - taka(900_000);
      post(
        books,
        [
          { account_id: accountFor(books, 'drawings').id, amount, party_id: owners[0]?.id ?? null },
          { account_id: bank, amount: -amount },
        ],
        { type: 'drawing', id: null, date: day, memo: 'Profit taken out by the owners', at: nextEntryTime() },
      );
    }
  };

  let office: ReturnType<typeof fillOfficeBooks> | null = null;
  let index = 0;
  return (day: Day) => {
    openingTime = pastTimeAt(day, 9);
    entryCount = 0;
    if (index === 0) {
      postOpeningBalances(books, day, { cash, bank, dollars });
      office = fillOfficeBooks(books, { bank, staff, shops, vendors });
    }
    restock(day);
    sellOnline(day);
    sellToShops(day);
    takeFromStock(day);
    collectPayments(day);
    takeBills(day, index);
    payBills(day, index);
    enterExpenses(day, index);
    if (day === monthEnd(day)) runDepreciation(books, day, null, nextEntryTime());
    office?.(day);
    if (day === addDays(last, -12)) overspendCash(books, day, lender, nextEntryTime());
    if (day === addDays(last, -2)) {
      const counted_amount = balance(cash) - taka(350);
      countCash(books, { account_id: cash, counted_amount, count_date: day, at: nextEntryTime() });
    }
    if (day === last) correctMistakes(books, nextEntryTime());
    index += 1;
  };

  function overspendCash(of: Store, day: Day, from: Party, at: number): void {
    const amount = balance(cash) + taka(25_000);
    createEntry(
      of,
      {
        etype: 'expense',
        entry_date: day,
        amount,
        category_id: category('Packaging'),
        party_id: vendor(1).id,
        lender_party_id: from.id,
        description: 'Jars paid in cash at the gate',
        splits: [{ account_id: cash, direction: 'source', amount }],
      },
      { user: null, at },
    );
  }
}

/** Equipment purchases, by the number of days since the books began. */
const EQUIPMENT: Record<number, [name: string, price: number, life: number]> = {
  14: ['Jar filling machine', 185_000, 60],
  120: ['Delivery motorcycle', 165_000, 48],
  390: ['Label printer', 28_500, 36],
  655: ['Chest freezer', 46_000, 48],
};

function postOpeningBalances(
  books: Store,
  day: Day,
  { cash, bank, dollars }: { cash: number; bank: number; dollars: number },
): void {
  const amounts: [account: number, amount: Money][] = [
    [cash, taka(45_000)],
    [bank, taka(2_400_000)],
    [dollars, taka(232_000)],
  ];
  const all = amounts.reduce((sum, [, amount]) => sum + amount, 0);
  post(
    books,
    [
      ...amounts.map(([account_id, amount]) => ({ account_id, amount })),
      { account_id: accountFor(books, 'opening').id, amount: -all },
    ],
    { type: 'opening', id: null, date: day, memo: 'Opening balances', at: pastTimeAt(day, 8) },
  );
}

/** Withholding tax for a payment to a vendor, with its certificate. */
function withhold(books: Store, bill: { party_id: number; amount: Money; bill_id: number; day: Day }) {
  const code = withholdingCode(books, bill.party_id);
  const tax = withheldFrom(bill.amount, code);
  return {
    withholding: tax,
    withholding_tax_code_id: code?.id ?? null,
    withholding_certificate_id: code && tax > 0 ? certifyWithholding(books, code, { ...bill, tax }) : null,
  };
}

/** Corrects a few recent entries, and leaves two as drafts. */
function correctMistakes(books: Store, at: number): void {
  const by = { user: null, at };
  const recent = books.get(entries).slice(-260);
  const sales = recent.filter(({ etype, splits }) => etype === 'income' && splits[0]?.account_id).slice(0, 3);
  for (const [index, entry] of sales.entries()) {
    const amount = entry.amount + taka(60);
    const [split] = entry.splits as [Split];
    const change = {
      amount,
      category_id: entry.category,
      party_id: entry.party,
      project_id: entry.project_id,
      description: entry.description,
      splits: [{ account_id: split.account_id, direction: split.direction, amount }],
      reason: index === 0 ? '' : 'The delivery charge was missing',
    };
    updateEntry(books, entry, change, by);
  }
  for (const description of ['Shelf for the new shop', 'Sign board']) {
    const input: EntryInput = {
      etype: 'expense',
      entry_date: today(),
      amount: taka(4500),
      category_id: categoryByText(books, 'Other Expenses')?.id ?? null,
      party_id: null,
      description,
      splits: [],
    };
    draftEntry(books, input, by);
  }
}
