import { Button, Text } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { type UseQueryResult, useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { DataTable } from '../../../../common/office/table/DataTable';
import { formatBnMoment } from '../../../../common/office/values/dates';
import { integrationChanges, integrationQueries } from '../../../api/administration/integrations';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { RowButton } from '../../../shared/RowChange';
import { StatusBadge } from '../../../shared/StatusBadge';
import { useRowChange } from '../../../shared/useRowChange';
import { ManagedSection } from './ManagedSection';

interface ApiKeysProps {
  probe: UseQueryResult<boolean>;
  onNew(): void;
}

export function ApiKeys({ probe, onNew }: ApiKeysProps) {
  const { t } = useTranslation();
  const keys = useQuery({ ...integrationQueries.apiKeys(), enabled: probe.data === true });
  const revoke = useRowChange(integrationChanges.revokeApiKey, {
    onDone: () =>
      notifications.show({ color: 'orange', message: t('integrations.notifications.apiKeyRevoked') }),
    // `useRowChange` reports failures. This matters here, as a leaked key would still work.
  });
  return (
    <ManagedSection
      title={t('integrations.sections.apiKeys.title')}
      probe={probe}
      refused={{
        title: t('integrations.sections.apiKeys.noPermissionTitle'),
        text: t('integrations.sections.apiKeys.noPermissionDescription'),
      }}
    >
      <Loaded query={keys} failedTitle={t('integrations.sections.apiKeys.loadErrorTitle')}>
        {(rows) => (
          <DataTable
            empty={
              <EmptyState title={t('integrations.empty.apiKeysTitle')}>
                <p>{t('integrations.empty.apiKeysDescription')}</p>
                <Button onClick={onNew}>{t('integrations.buttons.newApiKey')}</Button>
              </EmptyState>
            }
            minWidth={640}
            rows={rows}
            columns={[
              {
                head: t('common.field.label'),
                phone: [1, 'start'],
                width: '40%',
                cell: ({ label }) => (
                  <Text fw={600} size="sm">
                    <bdi>{label}</bdi>
                  </Text>
                ),
              },
              {
                head: t('integrations.table.scope'),
                phone: [2, 'start'],
                cell: ({ scopes }) => <Ltr>{scopes.join(', ') || '—'}</Ltr>,
              },
              {
                head: t('integrations.table.lastUsed'),
                phone: [2, 'next'],
                cell: ({ last_used_at }) =>
                  last_used_at ? (
                    formatBnMoment(last_used_at)
                  ) : (
                    <Text span c="dimmed" size="sm">
                      {t('common.integrations.neverUsed')}
                    </Text>
                  ),
              },
              {
                head: t('common.field.status'),
                phone: [1, 'end'],
                cell: ({ revoked_at }) =>
                  revoked_at ? (
                    <StatusBadge status="revoked" label={t('integrations.status.revoked')} />
                  ) : (
                    <StatusBadge status="active" label={t('common.option.active')} />
                  ),
              },
              {
                head: t('common.field.actions'),
                phone: [2, 'end'],
                end: true,
                pinned: true,
                cell: ({ id, label, revoked_at }) =>
                  !revoked_at && (
                    <RowButton change={revoke} id={id} rowName={label} c="var(--bv-danger)">
                      {t('integrations.buttons.revoke')}
                    </RowButton>
                  ),
              },
            ]}
          />
        )}
      </Loaded>
    </ManagedSection>
  );
}
