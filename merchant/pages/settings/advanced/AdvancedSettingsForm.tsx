import { Alert, NumberInput, Stack, Switch, Text, Textarea } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { PageCard } from '../../../../common/office/PageCard';
import {
  type AdvancedSettings,
  DANGER_ZONE_TOGGLES,
  ORDER_CREATION_TOGGLES,
  SALES_TOGGLES,
  THRESHOLD_MAX,
  THRESHOLD_MIN,
} from '../../../api/orders/orderSettings';
import {
  advancedSettingsEdit,
  type SettingsSwitch,
  settingsForm,
  validateThresholds,
} from '../../../api/settings/advancedSettings';
import { useAuthStore } from '../../../frame/session';
import { LeaveQuestion } from '../shared/LeaveQuestion';
import classes from './AdvancedSettings.module.css';
import { ProductVisibilityCard } from './ProductVisibilityCard';

/** Read-only for users without the permission to change these rules. */
export function AdvancedSettingsForm({ stored }: { stored: AdvancedSettings }) {
  const { t } = useTranslation();
  const canChange = useAuthStore(({ permissions }) => permissions.has('feature.hrm_manager'));
  const record = settingsForm(stored);
  const form = useRecordForm({
    record,
    change: advancedSettingsEdit,
    input: (_, edited) => ({ opened: record, edited }),
    check: (values) => validateThresholds(values, t('advancedSettings.thresholdError')),
  });
  const switches = (names: readonly SettingsSwitch[]) =>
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
      // Commas are decimal separators here, as no value reaches a thousand: 0,1 means 0.1, not 01.
      allowedDecimalSeparators: ['.', ','] as string[],
      clampBehavior: 'none',
      hideControls: false,
      ...form.field(name),
      onChange: (typed: string | number) => form.set({ [name]: String(typed) }),
      // An empty field is reset to the stored value.
      onBlur: () => form.values[name] === '' && form.set({ [name]: record[name] }),
    }) as const;

  const rules = (
    <fieldset disabled={!canChange} className={classes.rules}>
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
    </fieldset>
  );

  if (!canChange) {
    return (
      <>
        {rules}
        <ProductVisibilityCard />
      </>
    );
  }
  return (
    <FormFrame isLong form={form} isIncomplete={!form.isDirty} footClassName="crm-foot">
      <Alert color="yellow" icon={<IconAlertTriangle size={20} stroke={1.6} />}>
        {t('advancedSettings.warning')}
      </Alert>
      {rules}
      <ProductVisibilityCard />
      <LeaveQuestion isDirty={form.isDirty} />
    </FormFrame>
  );
}
