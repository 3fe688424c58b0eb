import { Card, Text } from '@mantine/core';
import { HUB_SOURCE_OPTIONS } from '../../../api/orders/orderHub';
import { QueueFilterBar } from '../../../shared/orders/QueueFilterBar';
import { queueFiltersOf } from './hubView';
import { useOrderHubContext } from './OrderHubProvider';

/** The filters that take effect at once. */
export function OrderHubFilters() {
  const { view, change, clearFilters } = useOrderHubContext();
  const isWide =
    view.showDuplicates && view.duplicatesScope === 'workflow' && view.columnKey === 'incomplete';
  const hint = isWide && (
    <Text size="sm" c="dimmed">
      Includes same phone in other queue statuses (except cancel)
    </Text>
  );
  return (
    <Card padding="md" mb="sm">
      <QueueFilterBar
        value={queueFiltersOf(view)}
        onChange={change}
        onClear={clearFilters}
        sourceOptions={HUB_SOURCE_OPTIONS}
        extras={hint}
      />
    </Card>
  );
}
