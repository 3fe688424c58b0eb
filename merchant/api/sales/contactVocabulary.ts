import type { ContactSubStatus } from './contacts';

/** Options of the contact pages, and the sub-status codes that they treat specially. */

export const CUSTOMER_TYPE_OPTIONS = [
  { value: '', labelKey: 'contacts.customerTypeAll' },
  { value: 'regular', labelKey: 'contacts.customerTypeRegular' },
  { value: 'vip', labelKey: 'contacts.customerTypeVip' },
  { value: 'blacklisted', labelKey: 'contacts.customerTypeBlacklisted' },
] as const;

export const CONTACT_SORT_OPTIONS = [
  { value: '-created_at', labelKey: 'contacts.orderCreatedNewest' },
  { value: 'created_at', labelKey: 'contacts.orderCreatedOldest' },
  { value: 'full_name', labelKey: 'contacts.orderNameAsc' },
  { value: '-full_name', labelKey: 'contacts.orderNameDesc' },
  { value: '-updated_at', labelKey: 'contacts.orderUpdatedNewest' },
] as const;

export const CONTACTS_FILTER_DEBOUNCE_MS = 400;

/** Views of several stages. Contacts can't be moved to them. */
const AGGREGATE_SUB_STATUS_CODES: ReadonlySet<string> = new Set(['all_contacts', 'all_top_customers']);

/** The stages that a contact can be moved to. */
export const stagesToMoveTo = (statuses: readonly ContactSubStatus[]) =>
  statuses.filter(({ code, active }) => active && !AGGREGATE_SUB_STATUS_CODES.has(code));

/** Stages that show as a badge beside the contact's name. */
export const CONTACT_SEGMENT_BADGES = {
  winners: 'contacts.segmentWinners',
  reseller: 'contacts.segmentReseller',
  retailer: 'contacts.segmentRetailer',
  dealer: 'contacts.segmentDealer',
  corporate: 'contacts.segmentCorporate',
} as const;

export type ContactSegment = keyof typeof CONTACT_SEGMENT_BADGES;

export const isContactSegment = (code: string): code is ContactSegment =>
  Object.hasOwn(CONTACT_SEGMENT_BADGES, code);

interface MotherStatus {
  code: string;
  labelKey: 'contacts.statusCustomer' | 'contacts.statusAllVendors';
  /** The label of the entry for the whole group. */
  allLabelKey: 'contacts.statusAllCustomers' | 'contacts.statusAllVendorsLeaf';
  children: readonly string[];
}

/** Groups of stages. The code of a group can be used as a filter, too. */
export const CONTACT_MOTHER_STATUSES: readonly MotherStatus[] = [
  {
    code: 'customer',
    labelKey: 'contacts.statusCustomer',
    allLabelKey: 'contacts.statusAllCustomers',
    children: ['all_top_customers', 'winners', 'reseller', 'retailer', 'dealer', 'corporate'],
  },
  {
    code: 'all_vendors',
    labelKey: 'contacts.statusAllVendors',
    allLabelKey: 'contacts.statusAllVendorsLeaf',
    children: ['supplier', 'manufacturer', 'wholesaler', 'distributor'],
  },
];

/** The group with this code or with a stage of this code; undefined for the entry of all contacts. */
export const motherStatusOf = (code: string) =>
  CONTACT_MOTHER_STATUSES.find((mother) => mother.code === code || mother.children.includes(code));

/** The sample file of the contacts import. Tags in a cell are separated by `|`. */
export const CONTACTS_SAMPLE_CSV = `full_name,primary_phone,district,area,address,customer_type,tags
রাশেদা খাতুন,01712345678,ঢাকা,মিরপুর,বাড়ি ১২ রোড ৫,regular,vip|wholesale
তানভীর হাসান,01812345678,চট্টগ্রাম,হালিশহর,,vip,
`;
