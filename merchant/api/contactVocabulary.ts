import type { ContactListParams } from './contacts';

/** What the contact screens offer to choose from, and the sub-status codes that they treat specially. */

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

export const CONTACT_FILTER_DEFAULTS = {
  q: '',
  phone: '',
  district: '',
  customerType: '',
  subStatusCode: '',
  tags: '',
  createdAtGte: '',
  createdAtLte: '',
  updatedAtGte: '',
  updatedAtLte: '',
  ordering: '-created_at',
};

export type ContactFilters = typeof CONTACT_FILTER_DEFAULTS;

export const CONTACTS_PAGE_SIZE = 50;
/** How long typed filters stay unchanged before the list follows them. */
export const CONTACTS_FILTER_DEBOUNCE_MS = 400;
/** The entry of the status bar that stands for all contacts. */
export const ALL_STATUS_FILTER = '';

/** The list's parameters. The status of the page's bar holds where the filters name none. */
export const contactListParams = (
  filters: ContactFilters,
  barStatus: string = ALL_STATUS_FILTER,
): ContactListParams => ({
  q: filters.q,
  phone: filters.phone,
  district: filters.district,
  customer_type: filters.customerType,
  tags_contains: filters.tags,
  sub_status_code: filters.subStatusCode || barStatus,
  created_at_gte: filters.createdAtGte,
  created_at_lte: filters.createdAtLte,
  updated_at_gte: filters.updatedAtGte,
  updated_at_lte: filters.updatedAtLte,
  ordering: filters.ordering === CONTACT_FILTER_DEFAULTS.ordering ? '' : filters.ordering,
});

/** Views over several stages: no contact is in one, so none can be moved there. */
export const AGGREGATE_SUB_STATUS_CODES: ReadonlySet<string> = new Set(['all_contacts', 'all_top_customers']);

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
  /** The name of the entry that stands for the whole group. */
  allLabelKey: 'contacts.statusAllCustomers' | 'contacts.statusAllVendorsLeaf';
  children: readonly string[];
}

/** Groups of sub-statuses; the group's own code filters the list like any other. */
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

/** The group that a code names or belongs to; none means the entry for all contacts. */
export const motherStatusOf = (code: string) =>
  CONTACT_MOTHER_STATUSES.find((mother) => mother.code === code || mother.children.includes(code));

export const CONTACT_TABLE_COLUMNS = [
  { key: 'serial', labelKey: 'contacts.columnSerial', width: 65 },
  { key: 'id', labelKey: 'contacts.columnId', width: 70 },
  { key: 'name', labelKey: 'contacts.fullName', width: 200 },
  { key: 'phone', labelKey: 'contacts.phone', width: 140 },
  { key: 'orders', labelKey: 'contacts.columnOrders', width: 80 },
  { key: 'email', labelKey: 'contacts.columnEmail', width: 180 },
  { key: 'division', labelKey: 'contacts.division', width: 110 },
  { key: 'district', labelKey: 'contacts.district', width: 110 },
  { key: 'thana', labelKey: 'contacts.thana', width: 110 },
  { key: 'area', labelKey: 'contacts.area', width: 110 },
  { key: 'address', labelKey: 'contacts.address', width: 180 },
  { key: 'tags', labelKey: 'contacts.columnTags', width: 120 },
  { key: 'customer_type', labelKey: 'contacts.customerType', width: 110 },
  { key: 'sub_status', labelKey: 'contacts.subStatus', width: 150 },
  { key: 'created_at', labelKey: 'contacts.columnCreatedAt', width: 110 },
  { key: 'updated_at', labelKey: 'contacts.columnUpdatedAt', width: 110 },
  { key: 'action', labelKey: 'contacts.columnAction', width: 100 },
] as const;

export const EMPTY_CONTACT_FORM = {
  full_name: '',
  primary_phone: '',
  primary_email: '',
  address: '',
  customer_type: 'regular',
  tags: '',
  roles: 'customer',
};

/** The file that the contacts import offers as an example. Tags in a cell are parted by `|`. */
export const CONTACTS_SAMPLE_CSV = `full_name,primary_phone,district,area,address,customer_type,tags
রাশেদা খাতুন,01712345678,ঢাকা,মিরপুর,বাড়ি ১২ রোড ৫,regular,vip|wholesale
তানভীর হাসান,01812345678,চট্টগ্রাম,হালিশহর,,vip,
`;
