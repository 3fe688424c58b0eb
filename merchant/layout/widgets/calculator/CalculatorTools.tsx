import { Divider, SegmentedControl, Stack } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { CalcField, CalcResultRow, parseCalcInput } from './CalcFields';
import {
  comparePrices,
  discount,
  formatCalcNumber,
  marginFromPrices,
  priceForMargin,
  vat,
} from './calculations';

/** Each tool has two inputs, and updates its results while typing. */

export function DiscountCalculator() {
  const { t } = useTranslation();
  const [price, setPrice] = useState('');
  const [percent, setPercent] = useState('');
  const { finalPrice, saving } = discount(parseCalcInput(price), parseCalcInput(percent, 100));
  return (
    <Stack gap="xs">
      <CalcField label={t('calc.price')} value={price} onChange={setPrice} />
      <CalcField label={t('calc.discountPct')} value={percent} onChange={setPercent} percentUpTo={100} />
      <CalcResultRow label={t('calc.finalPrice')} value={formatCalcNumber(finalPrice)} />
      <CalcResultRow label={t('calc.youSave')} value={formatCalcNumber(saving)} />
    </Stack>
  );
}

export function MarginCalculator() {
  const { t } = useTranslation();
  const [fromPrices, setFromPrices] = useState(true);
  const [cost, setCost] = useState('');
  /** Sell price or target margin. The value is kept when the mode changes. */
  const [second, setSecond] = useState('');
  return (
    <Stack gap="xs">
      <SegmentedControl
        value={fromPrices ? 'prices' : 'margin'}
        onChange={(mode) => setFromPrices(mode === 'prices')}
        data={[
          { value: 'prices', label: t('calc.modePrices') },
          { value: 'margin', label: t('calc.modeMargin') },
        ]}
      />
      <CalcField label={t('calc.cost')} value={cost} onChange={setCost} />
      {fromPrices ? (
        <CalcField label={t('calc.sell')} value={second} onChange={setSecond} />
      ) : (
        <CalcField label={t('calc.targetMargin')} value={second} onChange={setSecond} percentUpTo={99.99} />
      )}
      {fromPrices ? (
        <ProfitResults cost={parseCalcInput(cost)} sell={parseCalcInput(second)} />
      ) : (
        <PriceResults cost={parseCalcInput(cost)} target={parseCalcInput(second, 99.99)} />
      )}
    </Stack>
  );
}

function ProfitResults({ cost, sell }: { cost: number; sell: number }) {
  const { t } = useTranslation();
  const { profit, margin, markup } = marginFromPrices(cost, sell);
  return (
    <>
      <CalcResultRow label={t('calc.profit')} value={formatCalcNumber(profit)} />
      <CalcResultRow label={t('calc.marginPct')} value={`${formatCalcNumber(margin)}%`} />
      <CalcResultRow label={t('calc.markupPct')} value={`${formatCalcNumber(markup)}%`} />
    </>
  );
}

function PriceResults({ cost, target }: { cost: number; target: number }) {
  const { t } = useTranslation();
  const { sell, profit } = priceForMargin(cost, target);
  return (
    <>
      <CalcResultRow label={t('calc.sellPrice')} value={formatCalcNumber(sell)} />
      <CalcResultRow label={t('calc.profit')} value={formatCalcNumber(profit)} />
    </>
  );
}

export function VatCalculator() {
  const { t } = useTranslation();
  const [price, setPrice] = useState('');
  const [percent, setPercent] = useState('');
  const { withVat, amount, base, inside } = vat(parseCalcInput(price), parseCalcInput(percent, 100));
  return (
    <Stack gap="xs">
      <CalcField label={t('calc.price')} value={price} onChange={setPrice} />
      <CalcField label={t('calc.vatPct')} value={percent} onChange={setPercent} percentUpTo={100} />
      <CalcResultRow label={t('calc.addVat')} value={formatCalcNumber(withVat)} />
      <CalcResultRow label={t('calc.vatAmount')} value={formatCalcNumber(amount)} />
      <Divider />
      <CalcResultRow label={t('calc.priceHasVat')} value={formatCalcNumber(base)} />
      <CalcResultRow label={t('calc.vatInside')} value={formatCalcNumber(inside)} />
    </Stack>
  );
}

export function PriceCompareCalculator() {
  const { t } = useTranslation();
  const [a, setA] = useState('');
  const [b, setB] = useState('');
  const { difference, percent, higher } = comparePrices(parseCalcInput(a), parseCalcInput(b));
  return (
    <Stack gap="xs">
      <CalcField label={t('calc.priceA')} value={a} onChange={setA} />
      <CalcField label={t('calc.priceB')} value={b} onChange={setB} />
      <CalcResultRow label={t('calc.difference')} value={formatCalcNumber(difference)} />
      <CalcResultRow
        label={t('calc.aVsB')}
        value={`${formatCalcNumber(percent)}% ${t(higher ? 'calc.higher' : 'calc.lower')}`}
      />
    </Stack>
  );
}
