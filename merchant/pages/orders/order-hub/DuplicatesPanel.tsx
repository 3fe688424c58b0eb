import { Badge, Group, Loader, Stack, Text, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../common/office/Ltr';
import { QueryErrorAlert } from '../../../../common/office/QueryErrorAlert';
import { SideDrawer } from '../../../../common/office/SideDrawer';
import { orderKeys, type WorkflowCode } from '../../../api/orders';
import { type DuplicatesScope, listColumnDuplicates } from '../../../api/orderWorkflows';
import { PriorOrdersTable } from '../../../shared/orders/PriorOrdersTable';

interface DuplicatesPanelProps {
  opened: boolean;
  onClose: () => void;
  workflow: WorkflowCode;
  columnKey: string;
  /** Whether the phones of the column are looked for in the column alone or in the whole workflow. */
  scope: DuplicatesScope;
}

/** The phones that more than one order has, with these orders. */
export default function DuplicatesPanel(props: DuplicatesPanelProps) {
  const { opened, onClose, workflow, columnKey, scope } = props;
  const { t } = useTranslation();
  const { data, error, isLoading } = useQuery({
    queryKey: orderKeys.columnDuplicates(workflow, columnKey, scope),
    queryFn: () => listColumnDuplicates(workflow, columnKey, scope),
    enabled: opened && !['', 'all', 'all_couriered'].includes(columnKey),
  });
  const emptyText =
    scope === 'workflow' ? 'orders.duplicatesPanelEmptyWorkflow' : 'orders.duplicatesPanelEmpty';
  return (
    <SideDrawer opened={opened} onClose={onClose} size="lg" title={t('orders.duplicatesPanelTitle')}>
      {isLoading && <Loader size="sm" />}
      {error && <QueryErrorAlert error={error} />}
      {data && !error && (
        <Stack>
          <Text c="dimmed">
            {t('orders.duplicatesPanelSummary', {
              orders: data.duplicate_order_count,
              groups: data.group_count,
            })}
          </Text>
          {data.groups.length === 0 && <Text c="dimmed">{t(emptyText)}</Text>}
          {data.groups.map((group) => (
            <div key={group.phone}>
              <Group justify="space-between" mb={4} wrap="nowrap">
                <Title order={4}>
                  <Ltr>{group.phone_display}</Ltr>
                  {group.sample_name && (
                    <Text span inherit fw={400} c="dimmed">
                      {' '}
                      · <bdi>{group.sample_name}</bdi>
                    </Text>
                  )}
                </Title>
                <Badge color="orange">{t('orders.duplicatesGroupCount', { count: group.order_count })}</Badge>
              </Group>
              <PriorOrdersTable orders={group.orders} compact />
            </div>
          ))}
        </Stack>
      )}
    </SideDrawer>
  );
}
