import { Stack, Tabs } from '@mantine/core';
import { useSearchParams } from 'react-router';
import { PageHead } from '../../../../common/office/PageHead';
import { PartyNamesError } from '../../../shared/parties/PartyNamesError';
import { ScopeNote } from '../../../shared/ScopeNote';
import { CashAdvancesTab } from './CashAdvancesTab';
import { ExpenseApprovalsTab } from './ExpenseApprovalsTab';
import { ExpenseReportsTab } from './ExpenseReportsTab';
import { ReimbursementsTab } from './ReimbursementsTab';

const TABS = [
  ['reports', 'Reports', ExpenseReportsTab],
  ['advances', 'Advances', CashAdvancesTab],
  ['approvals', 'Approvals', ExpenseApprovalsTab],
  ['reimburse', 'Reimbursements', ReimbursementsTab],
] as const;

/** Expense reports of employees, from the receipt to the reimbursement. In English in every language. */
export default function ExpensesPage() {
  const [address, setAddress] = useSearchParams();

  function choose(tab: string | null) {
    const next = new URLSearchParams(address);
    next.set('tab', tab ?? 'reports');
    setAddress(next, { replace: true });
  }

  return (
    <Stack>
      <PageHead
        title="Expenses"
        note="Employee expense reports, cash advances, approvals, and reimbursements."
      />
      <ScopeNote title="Simplified scope" color="red">
        Employee expense OCR → approval → post → AP bill → PAY (BEFTN/bKash). Per diem, card feeds and full
        policy engine later.
      </ScopeNote>
      <PartyNamesError />
      <Tabs value={address.get('tab') ?? 'reports'} onChange={choose}>
        <Tabs.List>
          {TABS.map(([name, label]) => (
            <Tabs.Tab key={name} value={name}>
              {label}
            </Tabs.Tab>
          ))}
        </Tabs.List>
        {TABS.map(([name, , Tab]) => (
          <Tabs.Panel key={name} value={name} pt="md">
            <Tab />
          </Tabs.Panel>
        ))}
      </Tabs>
    </Stack>
  );
}
