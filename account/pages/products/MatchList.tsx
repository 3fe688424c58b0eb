import { Button, Stack, Text } from '@mantine/core';
import { confirmCrmLink } from '../../api/productLinks';
import type { CrmMatch } from '../../frame/accountRecord';
import { useTexts } from '../../frame/i18n';
import type { Actions } from '../../shared/useActions';
import { TenantRow } from './TenantRow';
import { tenantSuffix } from './tenantName';

export const MATCH_LIST_ID = 'crm-matches';

/** CRM users with the account's e-mail address. */
export function MatchList({ matches, actions }: { matches: readonly CrmMatch[]; actions: Actions }) {
  const t = useTexts();
  return (
    <section id={MATCH_LIST_ID}>
      <Text c="dimmed" mb="xs">
        {t('accountHome.crmAccountsFoundBody')}
      </Text>
      <Stack component="ul" gap="xs" m={0} p={0}>
        {matches.map((match) => {
          const { tenant_id, crm_user_id, company_name, full_name, role, status } = match;
          const name = company_name || t('accountHome.tenantLabel', { id: tenant_id, name: full_name });
          const action = `link-${tenant_id}`;
          return (
            <TenantRow
              key={`${tenant_id}-${crm_user_id}`}
              name={name + tenantSuffix(match)}
              note={`${role} · ${status}`}
            >
              <Button
                variant="light"
                loading={actions.busy === action}
                onClick={() => actions.run(action, () => confirmCrmLink(tenant_id))}
              >
                {t('accountHome.linkThisAccount')}
              </Button>
            </TenantRow>
          );
        })}
      </Stack>
    </section>
  );
}
