import { SimpleGrid } from '@mantine/core';
import { BusinessFields } from '../BusinessFields';
import { type BusinessSource, mergeBusinessDetails, omitEmptyDetails } from '../engine/business';
import type { PrintSettings } from '../engine/settings';
import type { ChangeSettings } from '../usePrintSettings';

const LABELS = {
  businessName: 'orders.print.businessName',
  businessAddress: 'orders.print.businessAddress',
  businessPhone: 'orders.print.businessPhone',
  businessEmail: 'orders.print.businessEmail',
  businessWebsite: 'orders.print.businessWebsite',
  logoUrl: 'orders.print.logoUrl',
} as const;
const EXAMPLES = { businessWebsite: 'https://', logoUrl: 'https://example.com/logo.png' };

interface BusinessTabProps {
  /** As typed. */
  typed: PrintSettings;
  /** From the company's profile. Printed where nothing is typed. */
  company: BusinessSource;
  onChange: ChangeSettings;
}

export const BusinessTab = ({ typed, company, onChange }: BusinessTabProps) => (
  <SimpleGrid cols={{ base: 1, sm: 2 }} spacing="sm">
    <BusinessFields
      labels={LABELS}
      values={typed}
      placeholders={mergeBusinessDetails(omitEmptyDetails(company), EXAMPLES)}
      onChange={onChange}
    />
  </SimpleGrid>
);
