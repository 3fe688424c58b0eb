import { Stack, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFailure, FormFrame } from '../../../../common/office/form/FormFrame';
import { SubmitButton } from '../../../../common/office/form/SubmitButton';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { isPlainDecimal } from '../../../../common/office/values/amounts';
import { productChanges } from '../../../api/stock/products';
import classes from './addVariant.module.css';

const EMPTY = { sku: '', size: '', color: '', cost_price: '', sell_price: '' };

export function AddVariantForm({ productId }: { productId: number }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: EMPTY,
    change: productChanges.addVariant,
    input: (_, values) => ({ productId, ...variantOf(values) }),
    keepForNext: [],
  });
  const { sku, cost_price, sell_price } = form.values;
  const isIncomplete =
    !sku.trim() || [cost_price, sell_price].some((price) => !isPlainDecimal(price.trim() || '0'));
  return (
    <FormFrame isBare form={form} isIncomplete={isIncomplete}>
      <Stack gap="sm">
        <div data-ends-level className={classes.fields}>
          <TextInput withAsterisk dir="auto" label={t('products.sku')} {...form.field('sku')} />
          <TextInput dir="auto" label={t('products.size')} {...form.field('size')} />
          <TextInput dir="auto" label={t('products.color')} {...form.field('color')} />
          <NumberField
            label={t('products.costPrice')}
            placeholder={t('products.inheritPrice')}
            {...form.field('cost_price')}
          />
          <NumberField
            label={t('products.sellPrice')}
            placeholder={t('products.inheritPrice')}
            {...form.field('sell_price')}
          />
          <SubmitButton>{t('products.addVariant')}</SubmitButton>
        </div>
        <FormFailure form={form} />
      </Stack>
    </FormFrame>
  );
}

/** Without its own prices, a variant has those of the product. */
function variantOf({ sku, size, color, cost_price, sell_price }: typeof EMPTY) {
  return {
    sku: sku.trim(),
    attrs: { ...(size.trim() && { size: size.trim() }), ...(color.trim() && { color: color.trim() }) },
    cost_price: cost_price.trim() || null,
    sell_price: sell_price.trim() || null,
  };
}
