import { expect, test } from 'vitest';
import { companyBusiness, mergeBusinessDetails, omitEmptyDetails } from './business';

test('business details come from the template, then the typed settings, then the company', () => {
  const template = { businessName: 'Honey', businessPhone: '' };
  const typed = { businessName: 'Typed', businessAddress: 'Khulna', businessPhone: '017', businessEmail: '' };
  const company = companyBusiness({ name: 'Company', address: 'Dhaka', email: 'a@b.example' } as Parameters<
    typeof companyBusiness
  >[0]);
  expect(mergeBusinessDetails(template, omitEmptyDetails(typed), company)).toEqual({
    businessName: 'Honey',
    businessAddress: 'Khulna',
    // Explicitly empty in the template.
    businessPhone: '',
    businessEmail: 'a@b.example',
    businessWebsite: '',
    logoUrl: '',
  });
});
