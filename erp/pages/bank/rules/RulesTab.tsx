import { Button, Stack } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import { bankQueries } from '../../../api/treasury/bank';
import { EmptyState } from '../../../shared/EmptyState';
import { MainActions } from '../../../shared/MainActions';
import { ScopeNote } from '../../../shared/ScopeNote';
import type { BankTabProps } from '../shared/useBankAddress';
import { NewRuleDialog } from './NewRuleDialog';

/** The rules that suggest an account by the text of a statement line. */
export function RulesTab({ accounts, account }: BankTabProps) {
  const [isAdding, adding] = useDisclosure();
  const rules = useQuery(bankQueries.rules());
  return (
    <Stack>
      <ScopeNote color="blue">
        Rules only provide <b>suggestions</b> — they do not auto-post. Use Create-and-match or manual match
        from the workspace to post.
      </ScopeNote>
      <PageCard
        title="Rules"
        end={
          <MainActions>
            <Button variant="filled" leftSection={<IconPlus size={16} stroke={1.6} />} onClick={adding.open}>
              New Rule
            </Button>
          </MainActions>
        }
      >
        <Loaded query={rules} failedTitle="Failed to load rules">
          {(all) => (
            <DataTable
              empty={
                <EmptyState title="No reconciliation rules">
                  Create rules to suggest matching ledger accounts for statement lines.
                </EmptyState>
              }
              rows={all}
              minWidth={900}
              columns={[
                { head: 'Name', phone: [1, 'start'], cell: ({ name }) => <b dir="auto">{name}</b> },
                {
                  head: 'Pattern',
                  phone: [2, 'start'],
                  cell: ({ pattern }) => <code dir="auto">{pattern}</code>,
                },
                { head: 'Kind', phone: [2, 'next'], cell: ({ pattern_kind }) => pattern_kind },
                {
                  head: 'Suggest Account',
                  phone: [3, 'start'],
                  cell: (rule) => (
                    <Ltr>
                      #{rule.suggest_account_id} / {rule.suggest_side}
                    </Ltr>
                  ),
                },
                {
                  head: 'Priority',
                  phone: [1, 'end', 'named'],
                  cell: ({ priority }) => priority,
                  end: true,
                },
              ]}
            />
          )}
        </Loaded>
      </PageCard>
      <NewRuleDialog
        opened={isAdding}
        onClose={adding.close}
        accounts={accounts}
        accountId={account?.account_id ?? null}
      />
    </Stack>
  );
}
