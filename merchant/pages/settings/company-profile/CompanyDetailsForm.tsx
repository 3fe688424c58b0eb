import { Divider, SimpleGrid, Text, Textarea, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { SearchSelect } from '../../../../common/office/choices/SearchSelect';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import type { RecordForm } from '../../../../common/office/form/useRecordForm';
import { PageCard } from '../../../../common/office/PageCard';
import { COMPANY_TIMEZONES, type CompanyForm } from '../../../api/settings/company';

interface CompanyDetailsFormProps {
  form: RecordForm<CompanyForm>;
  stored: CompanyForm;
  isSaved: boolean;
}

export function CompanyDetailsForm({ form, stored, isSaved }: CompanyDetailsFormProps) {
  const { t } = useTranslation();
  const names = Object.keys(stored) as (keyof CompanyForm)[];
  const isUnchanged = names.every((name) => form.values[name].trim() === stored[name].trim());

  return (
    <PageCard title={t('settings.companyProfile.detailsTitle')}>
      <Text size="sm" c="dimmed" mb="md">
        {t('settings.companyProfile.detailsHint')}
      </Text>
      <FormFrame
        isLong
        form={form}
        isIncomplete={isUnchanged}
        saveText={isSaved && isUnchanged ? t('settings.companyProfile.saved') : undefined}
      >
        <SimpleGrid cols={{ base: 1, sm: 2 }}>
          <TextInput dir="auto" label={t('settings.companyProfile.name')} {...form.field('name')} />
          <TextInput
            dir="auto"
            label={t('settings.companyProfile.legalName')}
            {...form.field('legal_name')}
          />
        </SimpleGrid>
        <Divider />
        <SimpleGrid cols={{ base: 1, sm: 3 }}>
          <TextInput dir="auto" label={t('settings.companyProfile.regNo')} {...form.field('reg_no')} />
          <TextInput dir="auto" label={t('settings.companyProfile.tin')} {...form.field('tin')} />
          <TextInput dir="auto" label={t('settings.companyProfile.binVat')} {...form.field('bin_vat')} />
        </SimpleGrid>
        <Divider />
        <SimpleGrid cols={{ base: 1, sm: 3 }}>
          <SearchSelect
            clearable
            label={t('settings.companyProfile.timezone')}
            placeholder="Asia/Dhaka"
            // Includes the stored time zone, which may not be among the offered ones.
            data={[...new Set([...COMPANY_TIMEZONES, stored.timezone])].filter(Boolean)}
            {...form.field('timezone')}
          />
          <TextInput type="email" label={t('settings.companyProfile.email')} {...form.field('email')} />
          <TextInput type="tel" label={t('settings.companyProfile.mobile')} {...form.field('mobile')} />
        </SimpleGrid>
        <Textarea
          autosize
          minRows={2}
          dir="auto"
          label={t('settings.companyProfile.address')}
          {...form.field('address')}
        />
      </FormFrame>
    </PageCard>
  );
}
