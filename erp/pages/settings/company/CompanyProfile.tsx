import { SimpleGrid, Stack, Text, Textarea, TextInput, Title } from '@mantine/core';
import { SearchSelect } from '../../../../common/office/choices/SearchSelect';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { PageCard } from '../../../../common/office/PageCard';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type Company, companyChanges } from '../../../api/administration/companies';
import { useTranslation } from '../../../frame/useTranslation';
import { listTimeZones } from '../../../shared/companies/listTimeZones';
import { isEmail } from '../../../shared/isEmail';

const DHAKA = 'Asia/Dhaka';
const orNull = (text: string) => text.trim() || null;

export function CompanyProfile({ company, canManage }: { company: Company; canManage: boolean }) {
  const { t } = useTranslation();
  const record = {
    name: company.name,
    timezone: company.timezone ?? DHAKA,
    legal_name: company.legal_name ?? '',
    reg_no: company.reg_no ?? '',
    tin: company.tin ?? '',
    bin_vat: company.bin_vat ?? '',
    address: company.address ?? '',
    email: company.email ?? '',
    mobile: company.mobile ?? '',
  };
  const fieldsOf = ({ name, timezone, ...texts }: typeof record) => ({
    name: name.trim(),
    timezone: timezone || DHAKA,
    ...Object.fromEntries(Object.entries(texts).map(([field, text]) => [field, orNull(text)])),
  });
  const form = useRecordForm({
    record,
    change: companyChanges.updateCompany,
    input: (_, values) => ({ id: company.id, opened: fieldsOf(record), edited: fieldsOf(values) }),
    check: ({ email }) => ({
      email: !email.trim() || isEmail(email) ? null : t('common.validation.emailInvalid'),
    }),
    onSaved: () => showSuccessToast(t('settings.company.saved')),
  });
  const fields = (
    <fieldset disabled={!canManage} style={{ all: 'unset', display: 'block' }}>
      <Stack gap="lg">
        <div>
          <Title order={2} size="h3">
            {t('settings.company.sectionDetails')}
          </Title>
          <Text size="sm" c="dimmed" mb="sm">
            {t('settings.company.profileDesc')}
          </Text>
          <SimpleGrid cols={{ base: 1, xs: 2 }}>
            <TextInput required dir="auto" label={t('settings.company.name')} {...form.field('name')} />
            <TextInput dir="auto" label={t('settings.company.legalName')} {...form.field('legal_name')} />
            <TextInput dir="ltr" label={t('settings.company.regNo')} {...form.field('reg_no')} />
            <TextInput dir="ltr" label={t('settings.company.tin')} {...form.field('tin')} />
            <TextInput dir="ltr" label={t('settings.company.binVat')} {...form.field('bin_vat')} />
          </SimpleGrid>
        </div>
        <div>
          <Title order={2} size="h3" mb="sm">
            {t('settings.company.sectionLocale')}
          </Title>
          <SimpleGrid cols={{ base: 1, xs: 2 }}>
            <SearchSelect
              disabled={!canManage}
              label={t('settings.company.timezone')}
              data={[...new Set([form.values.timezone, ...listTimeZones()])]}
              {...form.field('timezone')}
            />
            <TextInput
              disabled
              dir="ltr"
              // Aligns the field with the time zone next to it.
              inputWrapperOrder={['label', 'input', 'description']}
              label={t('settings.company.baseCurrency')}
              description={t('settings.company.currencyLocked')}
              value={company.base_currency}
            />
          </SimpleGrid>
        </div>
        <div>
          <Title order={2} size="h3" mb="sm">
            {t('settings.company.sectionContact')}
          </Title>
          <SimpleGrid cols={{ base: 1, xs: 2 }}>
            <TextInput type="email" dir="ltr" label={t('settings.company.email')} {...form.field('email')} />
            <TextInput type="tel" dir="ltr" label={t('settings.company.mobile')} {...form.field('mobile')} />
          </SimpleGrid>
          <Textarea
            autosize
            dir="auto"
            minRows={2}
            mt="md"
            label={t('settings.company.address')}
            {...form.field('address')}
          />
        </div>
      </Stack>
    </fieldset>
  );
  return (
    <PageCard>
      {canManage ? (
        <FormFrame
          form={form}
          saveText={t('settings.company.save')}
          failedTitle={t('settings.company.saveFailed')}
          isIncomplete={!form.values.name.trim()}
          isLong
        >
          {fields}
        </FormFrame>
      ) : (
        fields
      )}
    </PageCard>
  );
}
