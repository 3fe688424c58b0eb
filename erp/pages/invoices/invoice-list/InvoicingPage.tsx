import { Stack } from '@mantine/core';
import { useState } from 'react';
import { useNavigate } from 'react-router';
import { PageHead } from '../../../../common/office/PageHead';
import { useTranslation } from '../../../frame/useTranslation';
import { PageTabs } from '../../../shared/PageTabs';
import { ScopeNote } from '../../../shared/ScopeNote';
import { ArAgingTab } from './collecting/ArAgingTab';
import { ArSettingsTab } from './collecting/ArSettingsTab';
import { CustomerStatementTab } from './collecting/CustomerStatementTab';
import { DunningTab } from './collecting/DunningTab';
import { InvoicesTab } from './invoices/InvoicesTab';
import { QuotesTab } from './quotes/QuotesTab';
import { ReceiptsTab } from './receipts/ReceiptsTab';

const TABS = {
  invoices: InvoicesTab,
  quotes: QuotesTab,
  receipts: ReceiptsTab,
  aging: ArAgingTab,
  statement: CustomerStatementTab,
  dunning: DunningTab,
  settings: ArSettingsTab,
};
type TabName = keyof typeof TABS;

/** Sales on account, from the quote to the payment. The page always opens with the invoices. */
export default function InvoicingPage() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const [tab, setTab] = useState<TabName>('invoices');

  function choose(name: TabName) {
    setTab(name);
    // Removes the filters and page number of the previous tab's list.
    void navigate({ search: '' }, { replace: true });
  }

  return (
    <Stack>
      <PageHead title={t('ar.page.title')} note={t('ar.page.description')} />
      <ScopeNote title={t('ar.s5LiteBanner.title')}>{t('ar.s5LiteBanner.description')}</ScopeNote>
      <PageTabs tabs={TABS} value={tab} onChange={choose} label={(name) => t(`ar.tabs.${name}`)} />
    </Stack>
  );
}
