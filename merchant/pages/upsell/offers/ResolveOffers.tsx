import { Select, TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { NumberField } from '../../../../common/office/NumberField';
import { DataTable } from '../../../../common/office/table/DataTable';
import { isPlainDecimal } from '../../../../common/office/values/amounts';
import { offerChanges, type UpsellOffer, type UpsellOfferType } from '../../../api/stock/upsellOffers';
import { ExactFigure } from '../../../shared/catalogue/ExactFigure';
import { numbersIn, OFFER_TYPES } from './offerForm';
import { RuntimeBlock } from './RuntimeBlock';

/** Finds the offers that apply to a cart. */
export function ResolveOffers() {
  const { t } = useTranslation();
  const [type, setType] = useState<UpsellOfferType>('checkout_bump');
  const [products, setProducts] = useState('');
  const [subtotal, setSubtotal] = useState('');
  const [found, setFound] = useState<UpsellOffer[]>();
  const resolve = useChange(offerChanges.resolve, {
    onDone: setFound,
    onFailure: () => setFound(undefined),
  });

  return (
    <RuntimeBlock
      title={t('upsell.resolveTitle')}
      submitText={t('upsell.resolveSubmit')}
      change={resolve}
      isIncomplete={!isPlainDecimal(subtotal.trim() || '0')}
      onSubmit={() =>
        resolve.press({
          offer_type: type,
          product_ids: numbersIn(products).filter((id) => id > 0),
          ...(subtotal.trim() && { subtotal: subtotal.trim() }),
        })
      }
      result={
        found && (
          <DataTable
            dense
            striped={false}
            minWidth={320}
            rows={found}
            empty={t('upsell.empty')}
            columns={[
              { head: t('upsell.code'), cell: ({ code }) => code },
              { head: t('upsell.nameBn'), cell: ({ name_bn }) => <bdi>{name_bn}</bdi> },
              {
                head: t('upsell.unitPrice'),
                end: true,
                cell: ({ unit_price }) => (unit_price ? <ExactFigure value={unit_price} /> : '—'),
              },
              { head: t('upsell.qty'), end: true, cell: ({ qty }) => <ExactFigure value={qty} /> },
            ]}
          />
        )
      }
    >
      <Select
        clearable
        label={t('upsell.offerType')}
        data={OFFER_TYPES.map(({ value, labelKey }) => ({ value, label: t(labelKey) }))}
        value={type}
        onChange={(value) => setType((value as UpsellOfferType | null) ?? 'checkout_bump')}
      />
      <TextInput
        label={t('upsell.triggerProducts')}
        value={products}
        onChange={(event) => setProducts(event.currentTarget.value)}
      />
      <NumberField label={t('upsell.minSubtotal')} value={subtotal} onChange={setSubtotal} />
    </RuntimeBlock>
  );
}
