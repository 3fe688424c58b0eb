import { Card, Text } from '@mantine/core';
import { HUB_SOURCE_OPTIONS } from '../../../api/orders/orderHub';
import { QueueFilterBar } from '../../../shared/orders/QueueFilterBar';
import { useOrderHubContext } from './OrderHubProvider';

/** Filters that apply immediately. */
export function OrderHubFilters() {
  const { view, change, clear } = useOrderHubContext();
  const hint = view.column === 'incomplete' && view.duplicates_scope === 'workflow' && (
    <Text size="sm" c="dimmed">
      Includes same phone in other queue statuses (except cancel)
    </Text>
  );
  return (
    <Card padding="md" mb="sm">
      <QueueFilterBar
        value={view}
        onChange={change}
        onClear={clear}
        sourceOptions={HUB_SOURCE_OPTIONS}
        extras={hint}
      />
    </Card>
  );
}
