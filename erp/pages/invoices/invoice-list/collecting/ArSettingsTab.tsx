import { Select, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { FormFrame } from '../../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../../common/office/NumberField';
import { PageCard } from '../../../../../common/office/PageCard';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { type Company, companyChanges, companyQueries } from '../../../../api/administration/companies';
import { useSession } from '../../../../frame/session';
import { useTranslation } from '../../../../frame/useTranslation';
import { amountError } from '../../../../shared/amounts';

/** The company's settings for sales on account. */
export function ArSettingsTab() {
  const { t } = useTranslation();
  const companyId = useSession((session) => session.companyId) ?? 0;
  const company = useQuery(companyQueries.detail(companyId));
  return (
    <PageCard>
      <Loaded query={company} failedTitle={t('ar.settingsTab.errorTitle')}>
        {(company) => <SettingsForm company={company} />}
      </Loaded>
    </PageCard>
  );
}

const toText = (value: unknown, fallback = '') => (value == null ? fallback : String(value));
const DEFAULT_THRESHOLD = '1.00';

function SettingsForm({ company: { id, settings } }: { company: Company }) {
  const { t } = useTranslation();
  const { bkash_number, nagad_number, vendor_wht_tax_code, ar_writeoff_threshold, ar_credit_check } =
    settings;
  // Settings that were never saved have a default value in the form, but none in the record.
  const opened = { bkash_number, nagad_number, vendor_wht_tax_code, ar_writeoff_threshold, ar_credit_check };
  const record = {
    bkash_number: toText(bkash_number),
    nagad_number: toText(nagad_number),
    vendor_wht_tax_code: toText(vendor_wht_tax_code),
    ar_writeoff_threshold: toText(ar_writeoff_threshold, DEFAULT_THRESHOLD),
    ar_credit_check: toText(ar_credit_check, 'block'),
  };
  const form = useRecordForm({
    record,
    change: companyChanges.updateSettings,
    input(changed) {
      const trimmed = Object.fromEntries(
        Object.entries(changed).map(([name, value]) => [name, value.trim()]),
      );
      if (trimmed.ar_writeoff_threshold === '') trimmed.ar_writeoff_threshold = DEFAULT_THRESHOLD;
      return { id, opened, edited: { ...opened, ...trimmed } };
    },
    check: ({ ar_writeoff_threshold }) => ({
      ar_writeoff_threshold: amountError(ar_writeoff_threshold.trim()),
    }),
    onSaved: () => showSuccessToast(t('ar.settingsTab.notificationSaved')),
  });
  return (
    <div style={{ maxWidth: 560 }}>
      <FormFrame form={form} saveText={t('common.actions.save')}>
        <Text c="dimmed">{t('ar.settingsTab.scopeHint')}</Text>
        <TextInput label={t('ar.settingsTab.bkashNumber')} type="tel" {...form.field('bkash_number')} />
        <TextInput label={t('ar.settingsTab.nagadNumber')} type="tel" {...form.field('nagad_number')} />
        <TextInput
          label={t('ar.settingsTab.vendorWhtCode')}
          description={t('ar.settingsTab.vendorWhtCodeDescription')}
          placeholder={t('ar.settingsTab.vendorWhtCodePlaceholder')}
          {...form.field('vendor_wht_tax_code')}
        />
        <NumberField
          label={t('ar.settingsTab.writeOffThreshold')}
          description={t('ar.settingsTab.writeOffThresholdDescription')}
          {...form.field('ar_writeoff_threshold')}
        />
        <Select
          label={t('ar.settingsTab.creditCheck')}
          data={(['block', 'warn'] as const).map((value) => ({
            value,
            label: t(`ar.settingsTab.creditCheckOptions.${value}`),
          }))}
          {...form.field('ar_credit_check')}
        />
      </FormFrame>
    </div>
  );
}
