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
import { ScopeNote } from '../../../shared/ScopeNote';
import { StatusBadge } from '../../../shared/StatusBadge';
import { useRowChange } from '../../../shared/useRowChange';
import { ManagedSection } from './ManagedSection';

interface WebhooksProps {
  probe: UseQueryResult<boolean>;
  onNew(): void;
}

export function Webhooks({ probe, onNew }: WebhooksProps) {
  const { t } = useTranslation();
  const webhooks = useQuery({ ...integrationQueries.webhooks(), enabled: probe.data === true });
  const disable = useRowChange(integrationChanges.disableWebhookEndpoint, {
    onDone: () =>
      notifications.show({ color: 'orange', message: t('integrations.notifications.webhookDisabled') }),
  });
  return (
    <ManagedSection
      title={t('integrations.sections.webhooks.title')}
      probe={probe}
      refused={{
        title: t('integrations.sections.webhooks.noPermissionTitle'),
        text: t('integrations.sections.webhooks.noPermissionDescription'),
      }}
      note={
        <ScopeNote title={t('integrations.sections.webhooks.deliveryStatusTitle')} color="blue">
          {t('integrations.sections.webhooks.deliveryStatusDescription')}
        </ScopeNote>
      }
    >
      <Loaded query={webhooks} failedTitle={t('integrations.sections.webhooks.loadErrorTitle')}>
        {(rows) => (
          <DataTable
            empty={
              <EmptyState title={t('integrations.empty.webhooksTitle')}>
                <p>{t('integrations.empty.webhooksDescription')}</p>
                <Button onClick={onNew}>{t('integrations.buttons.newWebhook')}</Button>
              </EmptyState>
            }
            minWidth={640}
            rows={rows}
            columns={[
              {
                head: t('integrations.table.url'),
                phone: [1, 'start'],
                width: '40%',
                cell: ({ url }) => (
                  <Text fw={600} size="sm" style={{ overflowWrap: 'anywhere' }}>
                    <Ltr>{url}</Ltr>
                  </Text>
                ),
              },
              {
                head: t('common.field.event'),
                phone: [2, 'start'],
                cell: ({ events }) => <Ltr>{events.join(', ')}</Ltr>,
              },
              {
                head: t('common.option.active'),
                phone: [1, 'end'],
                cell: ({ active }) => (
                  <StatusBadge
                    status={active ? 'active' : 'disabled'}
                    label={t(active ? 'common.option.active' : 'common.option.inactive')}
                  />
                ),
              },
              {
                head: t('common.field.created'),
                phone: [3, 'start'],
                cell: ({ created_at }) => formatBnMoment(created_at),
              },
              {
                head: t('common.field.actions'),
                phone: [3, 'end'],
                end: true,
                pinned: true,
                cell: ({ id, url, active }) =>
                  active && (
                    <RowButton change={disable} id={id} rowName={url}>
                      {t('common.actions.disable')}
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
