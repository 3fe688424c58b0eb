import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageCard } from '../../../common/office/PageCard';
import { DataTable } from '../../../common/office/table/DataTable';
import { useDialogFor } from '../../../common/office/useDialogFor';
import { type ApprovalRule, approvalQueries } from '../../api/administration/approvals';
import { useTranslation } from '../../frame/useTranslation';
import { ActiveBadge } from '../../shared/ActiveBadge';
import { Code } from '../../shared/Code';
import { EmptyState } from '../../shared/EmptyState';
import { MoneyText } from '../../shared/MoneyText';
import { NamedButton } from '../../shared/NamedButton';
import { EditRule } from './EditRule';

export function ApprovalRules() {
  const { t } = useTranslation();
  const rules = useQuery(approvalQueries.rules());
  const editing = useDialogFor<ApprovalRule>(rules.data);
  return (
    <PageCard>
      <Loaded query={rules} failedTitle={t('workflow.rules.errorTitle')}>
        {(loaded) => (
          <DataTable
            empty={
              <EmptyState title={t('workflow.rules.emptyTitle')}>
                {t('workflow.rules.emptyDescription')}
              </EmptyState>
            }
            minWidth={520}
            rows={loaded}
            columns={[
              {
                head: t('common.field.type'),
                phone: [1, 'start'],
                cell: ({ doc_type }) => <Code>{doc_type}</Code>,
              },
              {
                head: t('workflow.rules.threshold'),
                phone: [2, 'start', 'named'],
                end: true,
                cell: ({ amount_threshold }) => <MoneyText isExact value={amount_threshold} />,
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
                cell: (rule) => (
                  <NamedButton
                    about={t(`workflow.docTypes.${rule.doc_type}`)}
                    onClick={() => editing.open(rule)}
                  >
                    {t('common.actions.edit')}
                  </NamedButton>
                ),
              },
            ]}
          />
        )}
      </Loaded>
      {editing.row && (
        <EditRule key={editing.key} rule={editing.row} opened={editing.opened} onClose={editing.onClose} />
      )}
    </PageCard>
  );
}
