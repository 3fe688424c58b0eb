import { Button, Stack } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../common/office/calls/Loaded';
import { Ltr } from '../../../common/office/Ltr';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { DataTable } from '../../../common/office/table/DataTable';
import { useDialogFor } from '../../../common/office/useDialogFor';
import { groupQueries, type IntercompanyRelation } from '../../api/books/group';
import { useTranslation } from '../../frame/useTranslation';
import { ActiveBadge } from '../../shared/ActiveBadge';
import { CompanyById } from '../../shared/companies/CompanyById';
import { EmptyState } from '../../shared/EmptyState';
import { MainActions } from '../../shared/MainActions';
import { NewRelation } from './NewRelation';
import { RelationDialog } from './RelationDialog';

/** Relations between the companies, with their balances and netting. */
export default function IntercompanyPage() {
  const { t } = useTranslation();
  const relations = useQuery(groupQueries.relations());
  const [isCreating, creating] = useDisclosure();
  const viewing = useDialogFor<IntercompanyRelation>();
  return (
    <Stack>
      <PageHead title={t('intercompany.page.title')} note={t('intercompany.page.description')}>
        <MainActions>
          <Button variant="filled" leftSection={<IconPlus size={16} stroke={1.6} />} onClick={creating.open}>
            {t('intercompany.buttons.relation')}
          </Button>
        </MainActions>
      </PageHead>
      <PageCard>
        <Loaded query={relations} failedTitle={t('intercompany.errorTitle')}>
          {(rows) => (
            <DataTable
              empty={
                <EmptyState title={t('intercompany.emptyTitle')}>
                  {t('intercompany.emptyDescription')}
                </EmptyState>
              }
              minWidth={640}
              rows={rows}
              columns={[
                {
                  head: t('common.field.id'),
                  phone: [1, 'start'],
                  width: 64,
                  cell: ({ id }) => <Ltr>#{id}</Ltr>,
                },
                {
                  head: t('intercompany.companyA'),
                  phone: [2, 'start'],
                  cell: ({ company_a_id }) => <CompanyById id={company_a_id} />,
                },
                {
                  head: t('intercompany.companyB'),
                  phone: [3, 'start'],
                  cell: ({ company_b_id }) => <CompanyById id={company_b_id} />,
                },
                {
                  head: t('common.field.status'),
                  phone: [1, 'end'],
                  cell: ({ active }) => <ActiveBadge active={active} />,
                },
                {
                  head: t('common.field.actions'),
                  phone: [2, 'end'],
                  end: true,
                  pinned: true,
                  cell: (relation) => (
                    <Button
                      size="xs"
                      aria-label={`${t('common.actions.view')} #${relation.id}`}
                      onClick={() => viewing.open(relation)}
                    >
                      {t('common.actions.view')}
                    </Button>
                  ),
                },
              ]}
            />
          )}
        </Loaded>
      </PageCard>
      <NewRelation opened={isCreating} onClose={creating.close} />
      {viewing.row && (
        <RelationDialog
          key={viewing.key}
          relation={viewing.row}
          opened={viewing.opened}
          onClose={viewing.onClose}
        />
      )}
    </Stack>
  );
}
