import { Divider, Select, SimpleGrid, Text, Textarea, TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { PageCard } from '../../../../common/office/PageCard';
import { showSuccessToast } from '../../../../common/office/toasts';
import { COMPANY_TIMEZONES, companyChanges, type TenantCompanyProfile } from '../../../api/settings/company';
import { useMe } from '../../../shared/useMe';

/** What a colleague has changed meanwhile stays: only what was typed here is sent. */
export function CompanyDetailsForm({ company }: { company: TenantCompanyProfile }) {
  const { t } = useTranslation();
  const { data: me } = useMe();
  const [isSaved, setIsSaved] = useState(false);
  const form = useRecordForm({
    record: {
      name: company.name ?? me?.company_name ?? '',
      legal_name: company.legal_name ?? '',
      reg_no: company.reg_no ?? '',
      tin: company.tin ?? '',
      bin_vat: company.bin_vat ?? '',
      timezone: company.timezone ?? '',
      email: company.email ?? '',
      mobile: company.mobile ?? '',
      address: company.address ?? '',
    },
    change: companyChanges.update,
    input: (changed, values) => (company.name === null ? { ...changed, name: values.name } : changed),
    onSaved() {
      setIsSaved(true);
      showSuccessToast(t('settings.companyProfile.saved'));
    },
  });
  const isUnchanged = !form.isDirty && !(company.name === null && form.values.name.trim());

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
          <TextInput label={t('settings.companyProfile.name')} {...form.field('name')} />
          <TextInput label={t('settings.companyProfile.legalName')} {...form.field('legal_name')} />
        </SimpleGrid>
        <Divider />
        <SimpleGrid cols={{ base: 1, sm: 3 }}>
          <TextInput label={t('settings.companyProfile.regNo')} {...form.field('reg_no')} />
          <TextInput label={t('settings.companyProfile.tin')} {...form.field('tin')} />
          <TextInput label={t('settings.companyProfile.binVat')} {...form.field('bin_vat')} />
        </SimpleGrid>
        <Divider />
        <SimpleGrid cols={{ base: 1, sm: 3 }}>
          <Select
            searchable
            clearable
            label={t('settings.companyProfile.timezone')}
            placeholder="Asia/Dhaka"
            data={COMPANY_TIMEZONES}
            {...form.field('timezone')}
          />
          <TextInput type="email" label={t('settings.companyProfile.email')} {...form.field('email')} />
          <TextInput type="tel" label={t('settings.companyProfile.mobile')} {...form.field('mobile')} />
        </SimpleGrid>
        <Textarea
          autosize
          minRows={2}
          label={t('settings.companyProfile.address')}
          {...form.field('address')}
        />
      </FormFrame>
    </PageCard>
  );
}
