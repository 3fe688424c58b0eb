import { Box, VisuallyHidden } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { EmployeesFailure } from '../../shared/commissions/EmployeesFailure';
import { PageTabs } from '../../shared/PageTabs';
import { NetCommissionPanel } from './net-commission/NetCommissionPanel';
import { CrossSellOrders } from './orders/CrossSellOrders';
import { RatesPanel } from './rates/RatesPanel';

const TABS = {
  orders: 'crossSell.tabOrders',
  'net-commission': 'crossSell.tabNetCommission',
  rates: 'crossSell.tabRates',
} as const;
type Tab = keyof typeof TABS;

/** Items that agents add to orders while confirming them, and the commissions for that. */
export default function CrossSellPage() {
  const { t } = useTranslation();
  const [tab, setTab] = useState<Tab>('orders');
  // Kept here, so that the filters stay open when switching tabs.
  const [filtersShown, setFiltersShown] = useState(false);
  return (
    <>
      <VisuallyHidden component="h1">{t('crossSell.title')}</VisuallyHidden>
      <Box mb="md">
        <PageTabs
          label={t('crossSell.title')}
          names={Object.keys(TABS) as Tab[]}
          text={(name) => t(TABS[name])}
          value={tab}
          onChange={setTab}
        />
      </Box>
      <EmployeesFailure />
      {tab === 'orders' && <CrossSellOrders filtersShown={filtersShown} onShowFilters={setFiltersShown} />}
      {tab === 'net-commission' && <NetCommissionPanel />}
      {tab === 'rates' && <RatesPanel />}
    </>
  );
}
