import { VisuallyHidden } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import classes from '../../shared/table/boardTabs.module.css';
import { NetCommissionPanel } from './net-commission/NetCommissionPanel';
import { CrossSellOrders } from './orders/CrossSellOrders';
import { RatesPanel } from './rates/RatesPanel';

const TABS = {
  orders: 'crossSell.tabOrders',
  'net-commission': 'crossSell.tabNetCommission',
  rates: 'crossSell.tabRates',
} as const;
type Tab = keyof typeof TABS;

/** What agents add to an order while they confirm it, and what that earns them. */
export default function CrossSellPage() {
  const { t } = useTranslation();
  const [tab, setTab] = useState<Tab>('orders');
  // Here, so that they are still open when somebody comes back from another tab.
  const [filtersShown, setFiltersShown] = useState(false);
  return (
    <>
      <VisuallyHidden component="h1">{t('crossSell.title')}</VisuallyHidden>
      <nav aria-label={t('crossSell.title')} style={{ marginBottom: 12 }}>
        {(Object.keys(TABS) as Tab[]).map((name) => (
          <button
            key={name}
            type="button"
            className={classes.tab}
            aria-current={name === tab || undefined}
            onClick={() => setTab(name)}
          >
            {t(TABS[name])}
          </button>
        ))}
      </nav>
      {tab === 'orders' && <CrossSellOrders filtersShown={filtersShown} onShowFilters={setFiltersShown} />}
      {tab === 'net-commission' && <NetCommissionPanel />}
      {tab === 'rates' && <RatesPanel />}
    </>
  );
}
