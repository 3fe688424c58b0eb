import { SimpleGrid, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { PrintSettings } from '../engine/settings';
import type { CompanyDetails } from './companyDetails';
import type { ChangeSettings } from './usePrintSettings';

const FIELDS = [
  { name: 'businessName', label: 'orders.print.businessName' },
  { name: 'businessAddress', label: 'orders.print.businessAddress' },
  { name: 'businessPhone', label: 'orders.print.businessPhone', type: 'tel' },
  { name: 'businessEmail', label: 'orders.print.businessEmail', type: 'email' },
  { name: 'businessWebsite', label: 'orders.print.businessWebsite', type: 'url', placeholder: 'https://' },
  {
    name: 'logoUrl',
    label: 'orders.print.logoUrl',
    type: 'url',
    placeholder: 'https://example.com/logo.png',
  },
] as const;

interface BusinessTabProps {
  settings: PrintSettings;
  /** Printed where nothing else is typed. */
  details: CompanyDetails;
  onChange: ChangeSettings;
}

export function BusinessTab({ settings, details, onChange }: BusinessTabProps) {
  const { t } = useTranslation();
  return (
    <SimpleGrid cols={{ base: 1, sm: 2 }} spacing="sm">
      {FIELDS.map(({ name, label, ...input }) => (
        <TextInput
          key={name}
          label={t(label)}
          value={settings[name]}
          onChange={(event) => onChange({ [name]: event.currentTarget.value })}
          {...input}
          {...(details[name] && { placeholder: details[name] })}
        />
      ))}
    </SimpleGrid>
  );
}
