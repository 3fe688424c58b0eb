import { Select, SimpleGrid, Text, Textarea, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { PageCard } from '../../../../common/office/PageCard';
import { offerChanges } from '../../../api/stock/upsellOffers';
import { EMPTY_OFFER, isComplete, OFFER_TYPES, offerOf } from './offerForm';

export function CreateOfferForm() {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: EMPTY_OFFER,
    change: offerChanges.create,
    input: (_, values) => offerOf(values),
    keepForNext: ['offer_type'],
  });

  return (
    <PageCard title={t('upsell.create')}>
      <FormFrame
        form={form}
        isLong
        isIncomplete={!isComplete(form.values)}
        saveText={t('upsell.createSubmit')}
      >
        <Text size="sm" c="dimmed">
          {t('upsell.createHint')}
        </Text>
        <SimpleGrid cols={{ base: 1, sm: 3 }}>
          <TextInput label={t('upsell.code')} {...form.field('code')} />
          <TextInput label={t('upsell.nameBn')} {...form.field('name_bn')} />
          <Select
            allowDeselect={false}
            label={t('upsell.offerType')}
            data={OFFER_TYPES.map(({ value, labelKey }) => ({ value, label: t(labelKey) }))}
            {...form.field('offer_type')}
          />
        </SimpleGrid>
        <SimpleGrid cols={{ base: 2, sm: 4 }}>
          <TextInput inputMode="numeric" label={t('upsell.productId')} {...form.field('product_id')} />
          <TextInput inputMode="numeric" label={t('upsell.variantId')} {...form.field('variant_id')} />
          <NumberField label={t('upsell.unitPrice')} placeholder="0.0000" {...form.field('unit_price')} />
          <NumberField label={t('upsell.qty')} placeholder="1.0000" {...form.field('qty')} />
        </SimpleGrid>
        <SimpleGrid cols={{ base: 1, sm: 3 }}>
          <TextInput label={t('upsell.waTemplate')} {...form.field('wa_template_code')} />
          <TextInput
            label={t('upsell.triggerProducts')}
            description={t('upsell.triggerProductsHint')}
            inputWrapperOrder={['label', 'input', 'description', 'error']}
            {...form.field('trigger_products')}
          />
          <NumberField label={t('upsell.minSubtotal')} placeholder="0.0000" {...form.field('min_subtotal')} />
        </SimpleGrid>
        <Textarea autosize label={t('upsell.scriptBn')} {...form.field('script_bn')} />
      </FormFrame>
    </PageCard>
  );
}
