import { Badge, Group, Select, Text } from '@mantine/core';
import { useState } from 'react';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import { SearchField } from '../../../../common/office/table/SearchField';
import { showSuccessToast } from '../../../../common/office/toasts';
import { formatContactDate, formatMoment } from '../../../../common/office/values/dates';
import {
  type FunctionCatalogItem,
  type FunctionStatus,
  gatewayChanges,
} from '../../../api/administration/gateway';
import { useTranslation } from '../../../frame/useTranslation';
import { useRowChange } from '../../../shared/useRowChange';
import { filterFunctionCatalog } from './filterFunctionCatalog';
import { STATUSES } from './functionStatuses';

const STATUS_OPTIONS = [
  { value: 'on', label: 'On (all users)' },
  { value: 'founder_only', label: 'Founder only' },
  { value: 'off', label: 'Off (nobody)' },
];
/** All functions with their release status, filtered by name or status. */
export function FunctionCatalog({ items }: { items: readonly FunctionCatalogItem[] }) {
  const { t } = useTranslation();
  const [search, setSearch] = useState('');
  const [status, setStatus] = useState<string | null>(null);
  const change = useRowChange(gatewayChanges.updateFunctionStatus, {
    onDone: () => showSuccessToast('Status updated'),
  });

  const columns: DataColumn<FunctionCatalogItem>[] = [
    {
      head: 'Feature',
      phone: [1, 'start'],
      cell: ({ name, name_bn }) => (
        <div>
          <Text fw={600}>{name}</Text>
          {name_bn && (
            <Text size="xs" c="dimmed">
              {name_bn}
            </Text>
          )}
        </div>
      ),
    },
    {
      head: 'Key / Module',
      phone: [2, 'start'],
      cell: ({ feature_key, module_code }) => (
        <Group gap="xs">
          <Text ff="monospace" size="xs">
            <Ltr>{feature_key}</Ltr>
          </Text>
          <Badge color="gray">{module_code}</Badge>
        </Group>
      ),
    },
    {
      head: 'Status',
      phone: [3, 'start'],
      cell: (item) => (
        <Select
          aria-label={`Status: ${item.name}`}
          size="xs"
          w={176}
          allowDeselect={false}
          data={STATUS_OPTIONS}
          disabled={change.isPending}
          leftSection={<Dot status={item.status} />}
          value={item.status}
          onChange={(next) => {
            if (next && next !== item.status) {
              change.press({ key: item.feature_key, status: next as FunctionStatus });
            }
          }}
        />
      ),
    },
    { head: 'Version', phone: [1, 'end'], cell: ({ version }) => <Ltr>{version}</Ltr> },
    {
      head: 'Updated',
      phone: [3, 'end'],
      cell: ({ updated_at }) => (
        <span title={updated_at ? formatMoment(updated_at) : undefined}>
          <Ltr>{formatContactDate(updated_at)}</Ltr>
        </span>
      ),
    },
  ];

  return (
    <PageCard>
      <Group className="erp-filters" align="flex-end" mb="md">
        <SearchField label={t('common.search')} value={search} onChange={setSearch} />
        <Select
          clearable
          label="Status"
          placeholder="Status"
          data={STATUS_OPTIONS.map(({ value }) => ({
            value,
            label: STATUSES[value as FunctionStatus].label,
          }))}
          value={status}
          onChange={setStatus}
        />
      </Group>
      <DataTable
        minWidth={720}
        columns={columns}
        rows={filterFunctionCatalog(items, search, status)}
        empty="No features. No feature rows match the current filters."
      />
    </PageCard>
  );
}

const Dot = ({ status }: { status: FunctionStatus }) => (
  <span
    style={{
      width: 8,
      height: 8,
      borderRadius: '50%',
      background: `var(--mantine-color-${STATUSES[status].color}-6)`,
    }}
  />
);
