import { Badge, Group, Stack, Text, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useInfiniteScroll } from '../../../../common/loading/useInfiniteScroll';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { SideDrawer } from '../../../../common/office/SideDrawer';
import type { WorkflowCode } from '../../../api/orders/orders';
import {
  type ColumnDuplicates,
  type DuplicatesScope,
  workflowQueries,
} from '../../../api/orders/orderWorkflows';
import { PriorOrdersTable } from '../shared/PriorOrdersTable';

interface DuplicatesPanelProps {
  opened: boolean;
  onClose: () => void;
  workflow: WorkflowCode;
  columnKey: string;
  /** Whether duplicate phone numbers are searched in this column only, or in the whole workflow. */
  scope: DuplicatesScope;
}

/** Phone numbers with more than one order, and these orders. */
export default function DuplicatesPanel(props: DuplicatesPanelProps) {
  const { opened, onClose, workflow, columnKey, scope } = props;
  const { t } = useTranslation();
  const isOneColumn = !['', 'all', 'all_couriered'].includes(columnKey);
  const duplicates = useQuery({
    ...workflowQueries.duplicates(workflow, columnKey, scope),
    enabled: opened && isOneColumn,
  });
  const emptyText =
    scope === 'workflow' ? 'orders.duplicatesPanelEmptyWorkflow' : 'orders.duplicatesPanelEmpty';
  return (
    <SideDrawer opened={opened} onClose={onClose} size="lg" title={t('orders.duplicatesPanelTitle')}>
      {isOneColumn && (
        <Loaded query={duplicates}>
          {({ duplicate_order_count, group_count, groups }) => (
            <Stack>
              <Text c="dimmed">
                {t('orders.duplicatesPanelSummary', { orders: duplicate_order_count, groups: group_count })}
              </Text>
              {groups.length === 0 && <Text c="dimmed">{t(emptyText)}</Text>}
              <Groups groups={groups} />
            </Stack>
          )}
        </Loaded>
      )}
    </SideDrawer>
  );
}

/** Rendered in steps while scrolling, as there may be thousands. */
function Groups({ groups }: Pick<ColumnDuplicates, 'groups'>) {
  const { t } = useTranslation();
  const { shown, end } = useInfiniteScroll(groups.length);
  return (
    <>
      {groups.slice(0, shown).map((group) => (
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
      {end && <div ref={end} />}
    </>
  );
}
