import { Select, SimpleGrid, Text, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { PageCard } from '../../../../common/office/PageCard';
import { type AdSpendEntry, adSpendChanges } from '../../../api/figures/adSpend';
import { normalizeTypedDate } from '../../../shared/normalizeTypedDate';

const PLATFORMS = ['meta', 'tiktok', 'google', 'other'] as const satisfies AdSpendEntry['platform'][];
const EMPTY = {
  spend_date: '',
  amount: '',
  platform: 'meta' as AdSpendEntry['platform'],
  campaign_code: '',
  product_id: '',
  note: '',
};

export function AdSpendForm() {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: EMPTY,
    change: adSpendChanges.create,
    // The next entry usually has the same day and campaign.
    keepForNext: ['spend_date', 'platform', 'campaign_code', 'product_id'],
    input: (_, values) => ({
      spend_date: normalizeTypedDate(values.spend_date),
      amount: values.amount.trim(),
      platform: values.platform,
      campaign_code: values.campaign_code.trim(),
      product_id: Number(values.product_id.trim()) || null,
      note: values.note.trim() || null,
    }),
  });
  const { spend_date, amount } = form.values;
  return (
    <PageCard title={t('adSpend.create')}>
      <Text size="sm" c="dimmed" mb="md">
        {t('adSpend.createHint')}
      </Text>
      <FormFrame
        form={form}
        isIncomplete={!spend_date.trim() || !amount.trim()}
        saveText={t('adSpend.createSubmit')}
      >
        <SimpleGrid cols={2} spacing="xs">
          <TextInput
            dir="ltr"
            label={t('adSpend.spendDate')}
            placeholder={t('adSpend.dateHint')}
            {...form.field('spend_date')}
          />
          <NumberField
            // Negative amounts correct an entry that was too high.
            min={Number.NEGATIVE_INFINITY}
            // Decimal keyboards on phones have no minus key.
            inputMode="text"
            label={t('adSpend.amount')}
            placeholder="0.0000"
            {...form.field('amount')}
          />
          <Select
            allowDeselect={false}
            label={t('adSpend.platform')}
            data={PLATFORMS}
            {...form.field('platform')}
          />
          <TextInput dir="ltr" label={t('adSpend.campaignCode')} {...form.field('campaign_code')} />
          <NumberField decimals={0} label={t('adSpend.productId')} {...form.field('product_id')} />
          <TextInput dir="auto" label={t('adSpend.note')} {...form.field('note')} />
        </SimpleGrid>
      </FormFrame>
    </PageCard>
  );
}
