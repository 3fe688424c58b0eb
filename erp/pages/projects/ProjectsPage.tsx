import { Tabs } from '@mantine/core';
import { useState } from 'react';
import { formatLocalDate } from '../../../common/office/values/dates';
import type { DateRange } from '../../api/company';
import { useTranslation } from '../../frame/useTranslation';
import { AllocationRulesTab } from './allocation/AllocationRulesTab';
import { ProjectCompareTab } from './compare/ProjectCompareTab';
import { ProjectListTab } from './list/ProjectListTab';

function thisMonth(): DateRange {
  const today = formatLocalDate();
  return { date_from: `${today.slice(0, 8)}01`, date_to: today };
}

/** What each project earns and costs, and the rules by which an expense is spread over several. */
export default function ProjectsPage() {
  const { t } = useTranslation();
  const [selectedId, select] = useState<number | null>(null);
  /** A project's figures and the comparison are read over the same days. */
  const [range, setRange] = useState(thisMonth);
  return (
    <Tabs defaultValue="list" keepMounted={false}>
      <Tabs.List mb="md">
        <Tabs.Tab value="list">{t('projects.tabs.list')}</Tabs.Tab>
        <Tabs.Tab value="compare">{t('projects.tabs.compare')}</Tabs.Tab>
        <Tabs.Tab value="alloc">{t('projects.tabs.allocRules')}</Tabs.Tab>
      </Tabs.List>
      <Tabs.Panel value="list">
        <ProjectListTab selectedId={selectedId} onSelect={select} range={range} onRange={setRange} />
      </Tabs.Panel>
      <Tabs.Panel value="compare">
        <ProjectCompareTab range={range} onRange={setRange} />
      </Tabs.Panel>
      <Tabs.Panel value="alloc">
        <AllocationRulesTab />
      </Tabs.Panel>
    </Tabs>
  );
}
