import type { ContactListParams } from '../../../api/sales/contacts';

/** Default view. Filters are named as in the API; `sub_status` is the stage selected in the strip. */
export const CONTACTS_START = {
  sub_status: '',
  q: '',
  phone: '',
  district: '',
  customer_type: '',
  sub_status_code: '',
  tags_contains: '',
  created_at_gte: '',
  created_at_lte: '',
  updated_at_gte: '',
  updated_at_lte: '',
  ordering: '-created_at',
  page_size: 50,
};

export type ContactView = typeof CONTACTS_START;

/** A stage selected in the filter panel overrides that of the strip. */
export const contactListParams = ({
  sub_status,
  ordering,
  ...filters
}: Omit<ContactView, 'page_size'>): ContactListParams => ({
  ...filters,
  sub_status_code: filters.sub_status_code || sub_status,
  ordering: ordering === CONTACTS_START.ordering ? '' : ordering,
});
