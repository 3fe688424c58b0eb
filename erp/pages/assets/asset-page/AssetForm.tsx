import { Button, Group, SimpleGrid, Stack, TextInput } from '@mantine/core';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { PageCard } from '../../../../common/office/PageCard';
import { showSuccessToast } from '../../../../common/office/toasts';
import { assetChanges, type FixedAsset } from '../../../api/treasury/assets';
import { useTranslation } from '../../../frame/useTranslation';
import { amountError, formatDecimal, normalizeAmount } from '../../../shared/amounts';
import { DateField } from '../../../shared/DateField';

/** Converts the form's values for the service. */
const fieldsOf = (values: { name: string; salvage: string; life_months: string; start_on: string }) => ({
  name: values.name.trim(),
  salvage: normalizeAmount(values.salvage || '0'),
  life_months: Number(values.life_months),
  start_on: values.start_on,
});

interface AssetFormProps {
  asset: FixedAsset;
  onDispose(): void;
  onFailure(error: unknown): void;
}

export function AssetForm({ asset, onDispose, onFailure }: AssetFormProps) {
  const { t } = useTranslation();
  const record = {
    name: asset.name,
    salvage: formatDecimal(asset.salvage),
    life_months: String(asset.life_months),
    start_on: asset.start_on,
  };
  const form = useRecordForm({
    record,
    change: assetChanges.updateAsset,
    input: (_, values) => ({ id: asset.id, opened: fieldsOf(record), edited: fieldsOf(values) }),
    check: ({ name, salvage, life_months, start_on }) => ({
      name: name.trim() ? null : t('assets.createModal.validation.descriptionRequired'),
      salvage: amountError(salvage),
      life_months: Number(life_months) >= 1 ? null : t('common.validation.atLeastOneMonth'),
      start_on: start_on ? null : t('common.validation.startDateRequired'),
    }),
    onSaved: () => showSuccessToast(t('assets.notifications.saved')),
    onFailure,
  });
  return (
    <PageCard>
      <FormFrame form={form} isLong>
        <Stack gap="sm">
          <TextInput label={t('common.asset.name')} {...form.field('name')} />
          <SimpleGrid cols={2}>
            <NumberField
              decimals={0}
              label={t('common.asset.usefulLifeMonths')}
              {...form.field('life_months')}
            />
            <NumberField label={t('common.asset.salvageValue')} {...form.field('salvage')} />
          </SimpleGrid>
          <DateField label={t('common.asset.startDate')} {...form.field('start_on')} />
        </Stack>
      </FormFrame>
      <Group justify="end" mt="md">
        <Button c="var(--bv-danger)" onClick={onDispose}>
          {t('assets.detail.dispose')}
        </Button>
      </Group>
    </PageCard>
  );
}
