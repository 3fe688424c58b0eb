import { EMPTY_ADDRESS } from '../../../api/orders/addresses';
import {
  type Contact,
  type ContactValues,
  contactValues,
  type NewContact,
  toContactFields,
} from '../../../api/sales/contacts';

const EMPTY_CONTACT: ContactValues = {
  full_name: '',
  primary_phone: '',
  primary_email: '',
  address: '',
  customer_type: 'regular',
  tags: [],
  area: EMPTY_ADDRESS,
};

/** Form values of a contact. Tags and roles are comma-separated; roles only apply to new contacts. */
export const toFormValues = (contact?: Contact) => {
  const { tags, ...values } = contact ? contactValues(contact) : EMPTY_CONTACT;
  return { ...values, tags: tags.join(', '), roles: 'customer' };
};

type FormValues = ReturnType<typeof toFormValues>;

const splitList = (text: string) =>
  text
    .split(',')
    .map((part) => part.trim())
    .filter(Boolean);

export const fromFormValues = ({ roles: _, tags, ...values }: FormValues): ContactValues => ({
  ...values,
  tags: splitList(tags),
});

export const toNewContact = (typed: FormValues): NewContact => ({
  ...toContactFields(fromFormValues(typed)),
  roles: splitList(typed.roles),
});
