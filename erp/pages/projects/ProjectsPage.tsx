import { Stack, Tabs } from '@mantine/core';
import { useState } from 'react';
import { PageHead } from '../../../common/office/PageHead';
import { useToday } from '../../../common/values/useToday';
import type { DateRange } from '../../api/company';
import { useTranslation } from '../../frame/useTranslation';
import { monthToDate } from '../../shared/monthToDate';
import { AllocationRulesTab } from './allocation/AllocationRulesTab';
import { ProjectCompareTab } from './compare/ProjectCompareTab';
import { ProjectListTab } from './list/ProjectListTab';

/** The heading and description for each tab. */
const HEADS = {
  list: ['projects.title', 'projects.description'],
  compare: ['projects.compare.title', 'projects.compare.dateRangeHint'],
  alloc: ['projects.allocRules.title', 'projects.allocRules.description'],
} as const;

/** Projects with their profit and loss, and the rules for allocating an expense to several of them. */
export default function ProjectsPage() {
  const { t } = useTranslation();
  const [selectedId, select] = useState<number | null>(null);
  /** A project's details and the comparison share the date range. */
  const defaultRange = monthToDate(useToday());
  const [range = defaultRange, setRange] = useState<DateRange>();
  const [tab, setTab] = useState<keyof typeof HEADS>('list');
  const [title, note] = HEADS[tab];
  return (
    <Stack>
      <PageHead title={t(title)} note={t(note)} />
      <Tabs value={tab} onChange={(name) => setTab(name as keyof typeof HEADS)} keepMounted={false}>
        <Tabs.List>
          <Tabs.Tab value="list">{t('projects.tabs.list')}</Tabs.Tab>
          <Tabs.Tab value="compare">{t('projects.tabs.compare')}</Tabs.Tab>
          <Tabs.Tab value="alloc">{t('projects.tabs.allocRules')}</Tabs.Tab>
        </Tabs.List>
        <Tabs.Panel value="list" pt="md">
          <ProjectListTab selectedId={selectedId} onSelect={select} range={range} onRange={setRange} />
        </Tabs.Panel>
        <Tabs.Panel value="compare" pt="md">
          <ProjectCompareTab range={range} onRange={setRange} />
        </Tabs.Panel>
        <Tabs.Panel value="alloc" pt="md">
          <AllocationRulesTab />
        </Tabs.Panel>
      </Tabs>
    </Stack>
  );
}
