import { Button, Group, Stack, Text, Title } from '@mantine/core';
import { useState } from 'react';
import { unlinkCrm } from '../../api/productLinks';
import type { CrmTenantLink } from '../../frame/accountRecord';
import { useTexts } from '../../frame/i18n';
import { openProduct } from '../../shared/products/openProduct';
import type { Actions } from '../../shared/useActions';
import { useVerificationRedirect } from '../../shared/useVerificationRedirect';
import { TenantRow } from './TenantRow';
import { tenantSuffix } from './tenantName';

/** The account's CRM workspaces, with buttons to open and unlink them. */
export function WorkspaceList({ links, actions }: { links: readonly CrmTenantLink[]; actions: Actions }) {
  const t = useTexts();
  const verifyFirst = useVerificationRedirect();
  const [unlinking, setUnlinking] = useState<number | null>(null);

  const unlink = (tenantId: number) =>
    actions.run(`unlink-${tenantId}`, async () => {
      await unlinkCrm(tenantId);
      setUnlinking(null);
    });

  return (
    <section>
      <Group justify="space-between" mb="xs">
        <Title order={2}>{t('accountHome.linkedCrmAccounts')}</Title>
        <Text c="dimmed">{t('accountHome.linkedCount', { count: links.length })}</Text>
      </Group>
      <Stack component="ul" gap="xs" m={0} p={0}>
        {links.map((link) => {
          const { tenant_id: id, company_name } = link;
          const name = (company_name || t('accountHome.tenantOnly', { id })) + tenantSuffix(link);
          return (
            <TenantRow key={id} name={name}>
              {unlinking === id ? (
                <>
                  <Button
                    color="red"
                    variant="light"
                    loading={actions.busy === `unlink-${id}`}
                    onClick={() => unlink(id)}
                  >
                    {t('accountHome.confirmUnlink')}
                  </Button>
                  <Button onClick={() => setUnlinking(null)}>{t('accountHome.cancel')}</Button>
                </>
              ) : (
                <>
                  <Button color="red" variant="subtle" onClick={() => setUnlinking(id)}>
                    {t('accountHome.unlink')}
                  </Button>
                  <Button
                    variant="light"
                    loading={actions.busy === `open-${id}`}
                    onClick={() =>
                      actions.run(`open-${id}`, () => openProduct({ crm: id }).catch(verifyFirst))
                    }
                  >
                    {t('accountHome.open')}
                  </Button>
                </>
              )}
            </TenantRow>
          );
        })}
      </Stack>
    </section>
  );
}
