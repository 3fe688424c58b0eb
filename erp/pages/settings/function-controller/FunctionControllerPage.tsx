import { Badge, Group, Select, Stack, Text } from '@mantine/core';
import IconArrowRight from '@tabler/icons-react/icons/IconArrowRight';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { errorText } from '../../../../common/office/calls/errorText';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import { SearchField } from '../../../../common/office/table/SearchField';
import { showErrorToast, showSuccessToast } from '../../../../common/office/toasts';
import { formatContactDate, formatMoment } from '../../../../common/office/values/dates';
import {
  type FunctionCatalogItem,
  type FunctionHistoryRow,
  type FunctionStatus,
  gatewayChanges,
  gatewayQueries,
} from '../../../api/gateway';
import { useTranslation } from '../../../frame/useTranslation';
import { functionsOnShow } from './functionsOnShow';

const STATUS_OPTIONS = [
  { value: 'on', label: 'On (all users)' },
  { value: 'founder_only', label: 'Founder only' },
  { value: 'off', label: 'Off (nobody)' },
];
const STATUSES: Record<FunctionStatus, { label: string; color: string }> = {
  on: { label: 'On', color: 'green' },
  founder_only: { label: 'Founder only', color: 'violet' },
  off: { label: 'Off', color: 'red' },
};

/** Where the platform's staff release functions, to everybody or to themselves first. */
export default function FunctionControllerPage() {
  const catalog = useQuery(gatewayQueries.functionCatalog());
  const history = useQuery(gatewayQueries.functionHistory());
  return (
    <Stack>
      <PageHead
        title="Function Controller"
        note="Deploy ≠ release — toggle features on/off for all users, or keep them founder-only while you test."
      />
      <Loaded query={catalog}>
        {({ items, account_sync_enabled }) => (
          <>
            {!account_sync_enabled && (
              <Text size="xs" c="dimmed" mb="xs">
                Synchronisation with the account service is not configured: changes are written to the local
                catalogue only.
              </Text>
            )}
            <Catalog items={items} />
          </>
        )}
      </Loaded>
      <PageCard title="Status history">
        <Loaded query={history}>
          {(rows) => (
            <DataTable
              minWidth={720}
              columns={HISTORY_COLUMNS}
              rows={rows}
              emptyText="No changes yet. Status changes appear here once a founder toggles a feature."
            />
          )}
        </Loaded>
      </PageCard>
    </Stack>
  );
}

function Catalog({ items }: { items: readonly FunctionCatalogItem[] }) {
  const { t } = useTranslation();
  const [search, setSearch] = useState('');
  const [status, setStatus] = useState<string | null>(null);
  const change = useChange(gatewayChanges.updateFunctionStatus, {
    onDone: () => showSuccessToast('Status updated'),
    onFailure: (error) => showErrorToast(errorText(error)),
  });

  const columns: DataColumn<FunctionCatalogItem>[] = [
    {
      head: 'Feature',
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
    { head: 'Version', cell: ({ version }) => <Ltr>{version}</Ltr> },
    {
      head: 'Updated',
      cell: ({ updated_at }) => (
        <span title={updated_at ? formatMoment(updated_at) : undefined}>
          <Ltr>{formatContactDate(updated_at)}</Ltr>
        </span>
      ),
    },
  ];

  return (
    <PageCard>
      <Group align="flex-end" mb="md">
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
        rows={functionsOnShow(items, search, status)}
        emptyText="No features. No feature rows match the current filters."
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

const HISTORY_COLUMNS: DataColumn<FunctionHistoryRow>[] = [
  {
    head: 'Feature',
    cell: ({ feature_name, feature_key }) => (
      <div>
        <Text fw={600}>{feature_name}</Text>
        <Text ff="monospace" size="xs" c="dimmed">
          <Ltr>{feature_key}</Ltr>
        </Text>
      </div>
    ),
  },
  {
    head: 'Change',
    cell: ({ before_status, after_status }) => (
      <Group gap="xs">
        <Status status={before_status} />
        <IconArrowRight size={14} stroke={1.6} className="erp-arrow" />
        <Status status={after_status} />
      </Group>
    ),
  },
  { head: 'Actor', cell: ({ actor_name }) => <bdi>{actor_name}</bdi> },
  { head: 'When', cell: ({ occurred_at }) => <Ltr>{formatMoment(occurred_at)}</Ltr> },
];

const Status = ({ status }: { status: FunctionStatus | null }) =>
  status ? <Badge color={STATUSES[status]?.color ?? 'gray'}>{STATUSES[status]?.label ?? status}</Badge> : '—';
