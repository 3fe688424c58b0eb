import { VisuallyHidden } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import classes from '../../shared/table/boardTabs.module.css';
import { NetCommissionPanel } from './net-commission/NetCommissionPanel';
import { CrossSellOrders } from './orders/CrossSellOrders';
import { RatesPanel } from './rates/RatesPanel';

const TABS = {
  orders: { textKey: 'crossSell.tabOrders', Panel: CrossSellOrders },
  'net-commission': { textKey: 'crossSell.tabNetCommission', Panel: NetCommissionPanel },
  rates: { textKey: 'crossSell.tabRates', Panel: RatesPanel },
} as const;
type Tab = keyof typeof TABS;

/** What agents add to an order while they confirm it, and what that earns them. */
export default function CrossSellPage() {
  const { t } = useTranslation();
  const [tab, setTab] = useState<Tab>('orders');
  const { Panel } = TABS[tab];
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
            {t(TABS[name].textKey)}
          </button>
        ))}
      </nav>
      <Panel />
    </>
  );
}
