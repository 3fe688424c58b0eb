import { Button, Stack, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { DataTable } from '../../../common/office/table/DataTable';
import { useDialogFor } from '../../../common/office/useDialogFor';
import { type ConsolidationGroup, groupQueries } from '../../api/books/group';
import { useTranslation } from '../../frame/useTranslation';
import { ActiveBadge } from '../../shared/ActiveBadge';
import { CompanyById } from '../../shared/companies/CompanyById';
import { EmptyState } from '../../shared/EmptyState';
import { MainActions } from '../../shared/MainActions';
import { NamedButton } from '../../shared/NamedButton';
import { GroupReports, type ReportTab } from './GroupReports';
import { NewGroup } from './NewGroup';

/** Groups of companies with their consolidated reports. */
export default function ConsolidationPage() {
  const { t } = useTranslation();
  const groups = useQuery(groupQueries.groups());
  const [isCreating, creating] = useDisclosure();
  const reports = useDialogFor<ConsolidationGroup>();
  /** Kept when another group is opened. */
  const [tab, setTab] = useState<ReportTab>('tb');
  return (
    <Stack>
      <PageHead title={t('consolidation.page.title')} note={t('consolidation.page.description')}>
        <MainActions>
          <Button variant="filled" leftSection={<IconPlus size={16} stroke={1.6} />} onClick={creating.open}>
            {t('consolidation.buttons.create')}
          </Button>
        </MainActions>
      </PageHead>
      <PageCard>
        <Loaded query={groups} failedTitle={t('consolidation.errorTitle')}>
          {(rows) => (
            <DataTable
              empty={
                <EmptyState title={t('consolidation.emptyTitle')}>
                  {t('consolidation.emptyDescription')}
                </EmptyState>
              }
              minWidth={640}
              rows={rows}
              columns={[
                {
                  head: t('common.field.name'),
                  phone: [1, 'start'],
                  cell: ({ name }) => (
                    <Text fw={600}>
                      <bdi>{name}</bdi>
                    </Text>
                  ),
                },
                {
                  head: t('consolidation.parent'),
                  phone: [2, 'start', 'named'],
                  cell: ({ parent_company_id }) => <CompanyById id={parent_company_id} />,
                },
                {
                  head: t('consolidation.members'),
                  phone: [3, 'start', 'named'],
                  cell: ({ members }) =>
                    members.map(({ company_id }, index) => (
                      <span key={company_id}>
                        {index > 0 && ', '}
                        <CompanyById id={company_id} />
                      </span>
                    )),
                },
                {
                  head: t('common.field.status'),
                  phone: [1, 'end'],
                  cell: ({ active }) => <ActiveBadge active={active} />,
                },
                {
                  head: t('common.field.actions'),
                  phone: [4, 'start'],
                  end: true,
                  pinned: true,
                  cell: (group) => (
                    <NamedButton about={group.name} onClick={() => reports.open(group)}>
                      {t('consolidation.actions.viewReports')}
                    </NamedButton>
                  ),
                },
              ]}
            />
          )}
        </Loaded>
      </PageCard>
      <NewGroup opened={isCreating} onClose={creating.close} />
      {reports.row && (
        <GroupReports
          key={reports.key}
          group={reports.row}
          tab={tab}
          onTab={setTab}
          opened={reports.opened}
          onClose={reports.onClose}
        />
      )}
    </Stack>
  );
}
