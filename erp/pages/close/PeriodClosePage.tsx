import { Stack } from '@mantine/core';
import { useState } from 'react';
import { PageHead } from '../../../common/office/PageHead';
import { useTranslation } from '../../frame/useTranslation';
import { PageTabs } from '../../shared/PageTabs';
import { CloseChecklistTab } from './checklist/CloseChecklistTab';
import { VoidedReversedTab } from './register/VoidedReversedTab';
import { CloseTemplateTab } from './template/CloseTemplateTab';

const TABS = { checklist: CloseChecklistTab, audit: VoidedReversedTab, template: CloseTemplateTab };

/** Month-end closing: the checklist, closing the books, and reopening them. */
export default function PeriodClosePage() {
  const { t } = useTranslation();
  const [tab, setTab] = useState<keyof typeof TABS>('checklist');
  return (
    <Stack>
      <PageHead title={t('close.page.title')} note={t('close.page.description')} />
      <PageTabs tabs={TABS} value={tab} onChange={setTab} label={(name) => t(`close.tabs.${name}`)} />
    </Stack>
  );
}
