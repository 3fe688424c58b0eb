import { Alert, NumberInput, Stack, Switch, Text, Textarea } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { PageCard } from '../../../../common/office/PageCard';
import {
  type AdvancedSettings,
  advancedSettingsChange,
  DANGER_ZONE_TOGGLES,
  ORDER_CREATION_TOGGLES,
  SALES_TOGGLES,
  THRESHOLD_MAX,
  THRESHOLD_MIN,
} from '../../../api/orders/orderSettings';
import { ProductVisibilityCard } from './ProductVisibilityCard';
import { type SettingsForm, settingsChanges, thresholdMistakes } from './settingsChanges';

const TOGGLES = [...ORDER_CREATION_TOGGLES, ...SALES_TOGGLES, ...DANGER_ZONE_TOGGLES];

function formOf({ toggles, ...thresholds }: AdvancedSettings): SettingsForm {
  const switches = Object.fromEntries(TOGGLES.map((name) => [name, toggles[name] ?? false]));
  return {
    ...(switches as Record<(typeof TOGGLES)[number], boolean>),
    default_shipping_note: toggles.default_shipping_note ?? '',
    discount_review_threshold: String(thresholds.discount_review_threshold),
    price_override_threshold: String(thresholds.price_override_threshold),
  };
}

export function AdvancedSettingsForm({ stored }: { stored: AdvancedSettings }) {
  const { t } = useTranslation();
  const record = formOf(stored);
  const form = useRecordForm({
    record,
    change: advancedSettingsChange,
    input: settingsChanges,
    check: (values) => thresholdMistakes(values, t('advancedSettings.thresholdError')),
  });
  const switches = (names: readonly (typeof TOGGLES)[number][]) =>
    names.map((name) => (
      <Switch
        key={name}
        label={t(`advancedSettings.${name}`)}
        disabled={form.isPending}
        {...form.field(name)}
      />
    ));
  const threshold = (name: 'discount_review_threshold' | 'price_override_threshold') =>
    ({
      min: THRESHOLD_MIN,
      max: THRESHOLD_MAX,
      step: 0.05,
      decimalScale: 4,
      clampBehavior: 'none',
      hideControls: false,
      ...form.field(name),
      onChange: (typed: string | number) => form.set({ [name]: String(typed) }),
      // Emptied it stays as it is stored.
      onBlur: () => form.values[name] === '' && form.set({ [name]: record[name] }),
    }) as const;

  return (
    <FormFrame isLong form={form} isIncomplete={!form.isDirty}>
      <Alert color="yellow" icon={<IconAlertTriangle size={20} stroke={1.6} />}>
        {t('advancedSettings.warning')}
      </Alert>
      <PageCard title={t('advancedSettings.orderCreation')}>
        <Stack>
          {switches(ORDER_CREATION_TOGGLES)}
          <Textarea
            rows={2}
            dir="auto"
            label={t('advancedSettings.defaultShippingNote')}
            description={t('advancedSettings.defaultShippingNoteHint')}
            {...form.field('default_shipping_note')}
          />
        </Stack>
      </PageCard>
      <PageCard title={t('advancedSettings.salesFeatures')}>{switches(SALES_TOGGLES)}</PageCard>
      <PageCard isDanger title={t('advancedSettings.dangerZone')}>
        <Stack>
          <Text size="sm" c="dimmed">
            {t('advancedSettings.dangerZoneHint')}
          </Text>
          {switches(DANGER_ZONE_TOGGLES)}
        </Stack>
      </PageCard>
      <PageCard title={t('advancedSettings.fraudThreshold')}>
        <Stack>
          <NumberInput
            {...threshold('discount_review_threshold')}
            label={t('advancedSettings.discountReviewThreshold')}
            description={t('advancedSettings.discountReviewThresholdHint')}
          />
          <NumberInput
            {...threshold('price_override_threshold')}
            label={t('advancedSettings.priceOverrideThreshold')}
            description={t('advancedSettings.priceOverrideThresholdHint')}
          />
        </Stack>
      </PageCard>
      <ProductVisibilityCard />
    </FormFrame>
  );
}
