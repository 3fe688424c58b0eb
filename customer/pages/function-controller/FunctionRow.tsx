import { Select, Table, Text, Tooltip } from '@mantine/core';
import type { FunctionCatalogItem, FunctionStatus } from '../../api/functions';
import { formatRelativeTime } from '../../shared/dateTexts';
import { FeatureKey } from './FunctionTable';
import { FUNCTION_STATUS_OPTIONS } from './functionStatus';

interface FunctionRowProps {
  item: FunctionCatalogItem;
  disabled: boolean;
  onStatus(status: FunctionStatus): void;
}

export const FunctionRow = ({ item, disabled, onStatus }: FunctionRowProps) => (
  <Table.Tr>
    <Table.Td>
      <Text size="sm" fw={600}>
        {item.name}
      </Text>
      {item.name_bn && (
        <Text size="xs" c="dimmed">
          {item.name_bn}
        </Text>
      )}
    </Table.Td>
    <Table.Td>
      <FeatureKey>{item.feature_key}</FeatureKey>
    </Table.Td>
    <Table.Td>
      <Select
        size="xs"
        w={170}
        aria-label={`Status of ${item.name}`}
        data={FUNCTION_STATUS_OPTIONS}
        allowDeselect={false}
        disabled={disabled}
        value={item.status}
        onChange={(status) => {
          if (status && status !== item.status) onStatus(status as FunctionStatus);
        }}
      />
    </Table.Td>
    <Table.Td>
      <Tooltip label={item.updated_at ? new Date(item.updated_at).toLocaleString() : '—'}>
        <Text size="sm" span>
          {item.updated_at ? formatRelativeTime(item.updated_at) : '—'}
        </Text>
      </Tooltip>
    </Table.Td>
  </Table.Tr>
);
