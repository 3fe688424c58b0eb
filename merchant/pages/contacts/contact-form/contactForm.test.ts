import { expect, test } from 'vitest';
import { type Contact, toContactFields } from '../../../api/sales/contacts';
import { fromFormValues, toFormValues, toNewContact } from './contactForm';

const STORED = {
  id: 7,
  full_name: 'Nusrat Jahan',
  primary_phone: '01711000001',
  primary_email: 'nusrat@mail.example',
  division: 'Dhaka',
  district: 'Dhaka',
  city_corporation: 'Dhaka North City Corporation',
  thana: 'Mirpur',
  customer_type: 'vip',
  tags: ['eid'],
  roles: [{ id: 1, role: 'reseller' }],
} as Contact;

test('a new contact is sent with roles and trimmed tags, but without empty fields', () => {
  const typed = { ...toFormValues(), full_name: ' Karim ', tags: ' eid,, wholesale , ' };
  expect(toNewContact(typed)).toEqual({
    full_name: ' Karim ',
    customer_type: 'regular',
    tags: ['eid', 'wholesale'],
    roles: ['customer'],
  });
  expect(toNewContact({ ...typed, roles: ' ' }).roles).toEqual([]);
});

test('a new address clears the old city corporation, and an emptied email is not sent', () => {
  const area = { division: 'Sylhet', district: 'Sylhet', thana: 'Beanibazar', union: '' };
  expect(
    toContactFields(fromFormValues({ ...toFormValues(STORED), primary_email: '', area }), STORED),
  ).toEqual({
    full_name: 'Nusrat Jahan',
    primary_phone: '01711000001',
    division: 'Sylhet',
    district: 'Sylhet',
    city_corporation: null,
    thana: 'Beanibazar',
    customer_type: 'vip',
    tags: ['eid'],
  });
});
