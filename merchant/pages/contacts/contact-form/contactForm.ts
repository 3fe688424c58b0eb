import { EMPTY_ADDRESS } from '../../../api/orders/addresses';
import {
  type Contact,
  type ContactValues,
  contactFields,
  contactValues,
  type NewContact,
} from '../../../api/sales/contacts';

const EMPTY: ContactValues = {
  full_name: '',
  primary_phone: '',
  primary_email: '',
  address: '',
  customer_type: 'regular',
  tags: [],
  area: EMPTY_ADDRESS,
};

/** Form values of a contact. Tags and roles are comma-separated; roles only apply to new contacts. */
export const typedOf = (contact?: Contact) => {
  const { tags, ...values } = contact ? contactValues(contact) : EMPTY;
  return { ...values, tags: tags.join(', '), roles: 'customer' };
};

type Typed = ReturnType<typeof typedOf>;

const parts = (text: string) =>
  text
    .split(',')
    .map((part) => part.trim())
    .filter(Boolean);

export const valuesOf = ({ roles: _, tags, ...values }: Typed): ContactValues => ({
  ...values,
  tags: parts(tags),
});

export const newContactOf = (typed: Typed): NewContact => ({
  ...contactFields(valuesOf(typed)),
  roles: parts(typed.roles),
});
