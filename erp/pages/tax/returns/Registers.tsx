import { Button, Group, Tabs } from '@mantine/core';
import IconX from '@tabler/icons-react/icons/IconX';
import { PageCard } from '../../../../common/office/PageCard';
import type { VatRegisterRow, VatReturn } from '../../../api/treasury/tax';
import { useTranslation } from '../../../frame/useTranslation';
import { sumAmounts } from '../../../shared/amounts';
import { MoneyText } from '../../../shared/MoneyText';
import type { WorksheetView } from '../shared/useTaxView';
import classes from './returns.module.css';
import { VatRegisterTable } from './VatRegisterTable';

interface RegistersProps extends Pick<WorksheetView, 'register' | 'band'> {
  registers: NonNullable<VatReturn['worksheet']>['registers'] | undefined;
  onViewChange(changes: Partial<Pick<WorksheetView, 'register' | 'band'>>): void;
}

/** The lines of the purchase and sales registers, with the totals that are in the return. */
export function Registers({ registers, register, band, onViewChange }: RegistersProps) {
  const { t } = useTranslation();
  const rows = {
    purchase: registers?.purchase_6_1 ?? [],
    sales: (registers?.sales_6_2 ?? []).filter(
      ({ rate_pct }) => band === undefined || Number(rate_pct) === Number(band),
    ),
  };
  const total = (name: 'taxable_value' | 'vat_amount') => (
    <b>
      <Total rows={rows[register]} name={name} />
    </b>
  );
  return (
    <PageCard>
      <Tabs
        value={register}
        onChange={(next) => onViewChange({ register: next as typeof register, band: undefined })}
        keepMounted={false}
      >
        <Tabs.List>
          <Tabs.Tab value="purchase">{t('tax.returns.tabs.purchase')}</Tabs.Tab>
          <Tabs.Tab value="sales">{t('tax.returns.tabs.sales')}</Tabs.Tab>
        </Tabs.List>
        <Tabs.Panel value={register} className={classes.register}>
          <Group mb="sm" gap="xs">
            {band !== undefined && (
              <Button
                size="compact-sm"
                variant="light"
                rightSection={<IconX size={14} stroke={1.6} />}
                onClick={() => onViewChange({ band: undefined })}
              >
                {t('tax.returns.rateBandTable.rateBandPercent')}: {band}
              </Button>
            )}
            <span>
              {t('tax.returns.registerTable.taxable')}: {total('taxable_value')} ·{' '}
              {t('tax.returns.rateBandTable.vat')}: {total('vat_amount')}
            </span>
          </Group>
          <VatRegisterTable key={`${register} ${band}`} rows={rows[register]} />
        </Tabs.Panel>
      </Tabs>
    </PageCard>
  );
}

function Total({ rows, name }: { rows: readonly VatRegisterRow[]; name: 'taxable_value' | 'vat_amount' }) {
  const sum = sumAmounts(rows.map((row) => row[name] ?? '0'));
  return <MoneyText value={sum} />;
}
