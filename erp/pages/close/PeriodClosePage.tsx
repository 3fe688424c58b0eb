import { Stack, Tabs } from '@mantine/core';
import { PageHead } from '../../../common/office/PageHead';
import { useTranslation } from '../../frame/useTranslation';
import { CloseChecklistTab } from './checklist/CloseChecklistTab';
import { VoidedReversedTab } from './register/VoidedReversedTab';
import { CloseTemplateTab } from './template/CloseTemplateTab';

const TABS = [
  ['checklist', CloseChecklistTab],
  ['audit', VoidedReversedTab],
  ['template', CloseTemplateTab],
] as const;

/** The end of a month: what has to be looked at, closing the books, and opening them again. */
export default function PeriodClosePage() {
  const { t } = useTranslation();
  return (
    <Stack>
      <PageHead title={t('close.page.title')} note={t('close.page.description')} />
      <Tabs defaultValue="checklist" keepMounted={false}>
        <Tabs.List>
          {TABS.map(([name]) => (
            <Tabs.Tab key={name} value={name}>
              {t(`close.tabs.${name}`)}
            </Tabs.Tab>
          ))}
        </Tabs.List>
        {TABS.map(([name, Tab]) => (
          <Tabs.Panel key={name} value={name} pt="md">
            <Tab />
          </Tabs.Panel>
        ))}
      </Tabs>
    </Stack>
  );
}
