import type { Store } from '../../core/store';
import { BENGALI_NAMES, LATIN_NAMES } from '../../crm/sales/samplePeople';
import { taka } from '../money';
import { addParty, type Party, type PartyRole, partyBankAccounts } from '../parties';

/** Parties of the sample companies. */

type Firm = [name: string, terms: number, more?: Partial<Party>];

const SHOPS: Firm[] = [
  ['মেসার্স করিম স্টোর', 30],
  ['Green Valley Super Shop, Uttara', 30, { credit_limit: taka(200_000) }],
  ['Agora Outlet', 15],
  ['মেসার্স রহিম ট্রেডার্স', 30, { tax_id: '004512876-0203', roles: ['customer', 'lender'] }],
  ['Shapla Mini Mart', 15, { credit_hold: true }],
  ['নিউ ঢাকা জেনারেল স্টোর', 15],
  ['Banani Organic Corner', 45, { credit_limit: taka(80_000) }],
  ['Hotel Sea Pearl Kitchen', 30],
  ['আল-মদিনা স্টোর', 7],
  ['Sylhet Gift House', 30],
  ['Chattogram Food Line', 30],
  ['Khulna Bazar Depot', 15],
];

const VENDORS: Firm[] = [
  ['Sundarban Honey Collectors', 15, { bkash_number: '01711223344' }],
  ['Rahim Packaging', 30, { wht_tax_code: 'VDS7' }],
  ['Steadfast Courier', 7],
  ['Al-Madina Dates', 30],
  ['Pabna Ghee House', 15, { nagad_number: '01811223344' }],
  ['Bright Media', 15, { wht_tax_code: 'TDS3' }],
  ['হাজী আব্দুল মালেক', 0],
  ['DESCO', 0],
  ['Amber Internet', 0],
  ['Office Mart', 7],
];

const STAFF = ['Tanvir Ahmed', 'Farzana Akter', 'সোহেল রহমান', 'Nasrin Sultana', 'রাশেদ খান', 'Babul Mia'];

export interface SampleParties {
  shops: Party[];
  vendors: Party[];
  staff: Party[];
  owners: Party[];
  lender: Party;
  buyers: Party[];
}

export function addSampleParties(books: Store, buyers: number): SampleParties {
  const firm =
    (role: PartyRole, tag: string) =>
    ([name, payment_terms_days, more]: Firm, index: number): Party =>
      addParty(books, {
        name,
        payment_terms_days,
        phone: `0191${String(index).padStart(2, '0')}44321`,
        email: index % 4 === 3 ? null : `accounts${index + 1}@${tag}.example`,
        roles: [role],
        ...more,
      });
  const person = (roles: PartyRole[]) => (name: string, index: number) =>
    addParty(books, { name, roles, phone: `0171${String(books.tenantId * 1000 + index).padStart(7, '0')}` });

  const shops = SHOPS.map(firm('customer', 'shops'));
  const vendors = VENDORS.map(firm('vendor', 'vendors'));
  for (const [index, { id, name }] of vendors.slice(0, 6).entries()) {
    if (index === 2) continue; // One vendor has no bank account yet.
    books.get(partyBankAccounts).push({
      id: (books.platform ?? books).next('party-bank-account'),
      party_id: id,
      beneficiary_name: name,
      bank_name: 'Shapla Bank',
      branch_name: index % 2 ? null : 'Motijheel',
      account_number: `11070${index}4455667`,
      routing_number: `09026${index}472`,
      is_default: true,
      active: true,
    });
  }
  const names = Array.from({ length: buyers }, (_, index) =>
    index % 3 === 0 ? BENGALI_NAMES[index * 5] : LATIN_NAMES[index * 7],
  );
  const sampleParties = {
    shops,
    vendors,
    staff: STAFF.map(person(['employee'])),
    owners: ['Rahima Akter', 'হাবিবুর রহমান'].map(person(['owner'])),
    lender: addParty(books, { name: 'Jamal Uddin', phone: '01712998877', roles: ['lender'] }),
    buyers: names.flatMap((name, index) => (name ? person(['customer'])(name, 100 + index) : [])),
  };
  addParty(books, { name: 'Old Town Sweets', roles: ['customer'], active: false });
  return sampleParties;
}
