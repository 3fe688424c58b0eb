import { Stack } from '@mantine/core';
import { useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { PageHead } from '../../../../common/office/PageHead';
import { useTranslation } from '../../../frame/useTranslation';
import { PageTabs } from '../../../shared/PageTabs';
import { ScopeNote } from '../../../shared/ScopeNote';
import { ApAgingTab } from './ApAgingTab';
import { BillsTab } from './bills/BillsTab';
import { OrdersTab } from './orders/OrdersTab';
import { PaymentsTab } from './payments/PaymentsTab';

const TABS = {
  bills: BillsTab,
  pos: OrdersTab,
  payments: PaymentsTab,
  aging: ApAgingTab,
};
type TabName = keyof typeof TABS;

const tabIn = (search: string): TabName => {
  const name = new URLSearchParams(search).get('tab') ?? '';
  return name in TABS ? (name as TabName) : 'bills';
};

/** Purchases on account, from the order to the payment. */
export default function PayablesPage() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const { key, search, state } = useLocation();
  // Lists also change the location, to store their current page.
  const isListMove = state !== null && typeof state === 'object' && 'list' in state;
  const [shown, setShown] = useState({ at: key, tab: tabIn(search) });
  if (shown.at !== key) setShown({ at: key, tab: isListMove ? shown.tab : tabIn(search) });

  function choose(name: TabName) {
    setShown({ at: key, tab: name });
    // Resets the stored page, so that the next list starts at its first one.
    if (isListMove) void navigate({ search }, { replace: true, state: { list: null } });
  }

  return (
    <Stack>
      <PageHead title={t('ap.page.title')} note={t('ap.page.description')} />
      <ScopeNote title={t('ap.banner.title')}>{t('ap.banner.description')}</ScopeNote>
      <PageTabs tabs={TABS} value={shown.tab} onChange={choose} label={(name) => t(`ap.tabs.${name}`)} />
    </Stack>
  );
}
