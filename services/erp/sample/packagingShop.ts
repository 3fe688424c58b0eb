import type { Day } from '../../../common/values/days';
import { pastTimeAt } from '../../core/days';
import type { Store } from '../../core/store';
import { pick, seededRandom } from '../../crm/random';
import { accountByCode, accountFor } from '../accounts';
import { categoryByText } from '../categories';
import { createEntry, type EntryInput } from '../entries';
import { journal, post } from '../journal';
import { taka } from '../money';
import { addItem } from '../stock';
import { addSampleParties } from './addSampleParties';

/** The books of a small workshop, which sells for cash a few times a week. */
export function fillPackagingBooks(books: Store) {
  const random = seededRandom(7 + books.tenantId);
  const between = (low: number, high: number) => Math.round(low + random() * (high - low));
  const [cash, bank] = ['1000', '1100'].map((code) => accountByCode(books, code)?.id as number) as [
    number,
    number,
  ];
  const category = (name: string) => categoryByText(books, name)?.id as number;
  const { buyers, vendors } = addSampleParties(books, 12);
  const paper = addItem(books, {
    name: 'Corrugated sheet',
    unit: 'sheet',
    category: category('Cost of Goods Sold'),
    is_inventoriable: true,
    low_stock_qty: 500_000,
  });

  let index = 0;
  return (day: Day) => {
    const at = pastTimeAt(day, 11);
    const enter = (input: Pick<EntryInput, 'etype' | 'amount' | 'description'> & Partial<EntryInput>) =>
      createEntry(
        books,
        { entry_date: day, category_id: null, party_id: null, splits: [], ...input },
        { user: null, at },
      );
    if (index === 0) {
      const amount = taka(320_000);
      // Includes stock that was only posted to the ledger, so that ledger and stock differ here.
      post(
        books,
        [
          { account_id: bank, amount },
          { account_id: accountFor(books, 'inventory').id, amount: taka(1250) },
          { account_id: accountFor(books, 'opening').id, amount: -amount - taka(1250) },
        ],
        { type: 'opening', id: null, date: day, memo: 'Opening balances', at },
      );
    }
    if (index % 3 === 0) {
      const amount = taka(between(1800, 9500));
      enter({
        etype: 'income',
        amount,
        category_id: category('Sales'),
        party_id: pick(buyers, random()).id,
        description: 'Cartons',
        splits: [{ account_id: random() < 0.5 ? cash : bank, direction: 'destination', amount }],
      });
    }
    if (index % 20 === 4) {
      const unit_price = taka(between(17, 21));
      const amount = unit_price * 900;
      enter({
        etype: 'expense',
        amount,
        category_id: category('Cost of Goods Sold'),
        party_id: vendors[1]?.id ?? null,
        description: 'Corrugated sheets',
        item_id: paper.id,
        qty: 900_000,
        unit_price,
        splits: [{ account_id: bank, direction: 'source', amount }],
      });
    }
    if (index % 20 === 15) {
      const use = { item_id: paper.id, qty: between(700, 860) * 1000, stock_direction: 'out' as const };
      enter({
        etype: 'expense',
        amount: taka(1),
        category_id: category('Cost of Goods Sold'),
        description: 'Sheets used',
        ...use,
      });
    }
    if (day.endsWith('-04') && books.get(journal).balance(bank) > taka(20_000)) {
      const amount = taka(12_000);
      const splits: EntryInput['splits'] = [{ account_id: bank, direction: 'source', amount }];
      enter({
        etype: 'expense',
        amount,
        category_id: category('Shop Rent'),
        description: 'Workshop rent',
        splits,
      });
    }
    index += 1;
  };
}
