import { Center, Loader, Stack, Tabs } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { PageHead } from '../../../common/office/PageHead';
import { bankQueries } from '../../api/treasury/bank';
import { useTranslation } from '../../frame/useTranslation';
import { ScopeNote } from '../../shared/ScopeNote';
import { AccountsTab } from './accounts/AccountsTab';
import { AgingTab } from './aging/AgingTab';
import { ArchiveTab } from './archive/ArchiveTab';
import { ImportTab } from './import/ImportTab';
import { RulesTab } from './rules/RulesTab';
import { BANK_TABS, type BankTab, useBankAddress } from './shared/useBankAddress';
import { WorkspaceTab } from './workspace/WorkspaceTab';

const PANELS = {
  accounts: AccountsTab,
  import: ImportTab,
  workspace: WorkspaceTab,
  aging: AgingTab,
  rules: RulesTab,
  archive: ArchiveTab,
};
const NONE: never[] = [];

/** Reconciles bank statements with the books. The tabs are in English in every language. */
export default function BankReconciliationPage() {
  const { t } = useTranslation();
  const accounts = useQuery(bankQueries.accounts());
  const { tab, ...address } = useBankAddress(accounts.data ?? NONE);
  const Panel = PANELS[tab];
  return (
    <Stack>
      <PageHead title={t('bank.page.title')} note={t('bank.page.description')} />
      <ScopeNote title="Simplified scope">
        CSV statement import, reconciliation workspace, manual match, and bank charge adjustment are the level
        required for BD SMEs. Open banking, MT940, LC, and cash-flow forecast are deferred.
      </ScopeNote>
      <FailureAlert title={t('bank.errorTitle')} error={accounts.error} onRetry={accounts.refetch} />
      <Tabs value={tab} onChange={(next) => address.go({ tab: next as BankTab })}>
        <Tabs.List>
          {BANK_TABS.map((name) => (
            <Tabs.Tab key={name} value={name}>
              {t(`bank.tabs.${name}`)}
            </Tabs.Tab>
          ))}
        </Tabs.List>
        <Tabs.Panel value={tab} pt="md">
          {accounts.isPending ? (
            <Center mih={260}>
              <Loader size="sm" />
            </Center>
          ) : (
            <Panel {...address} accounts={accounts.data ?? NONE} isLoaded={accounts.isSuccess} />
          )}
        </Tabs.Panel>
      </Tabs>
    </Stack>
  );
}
