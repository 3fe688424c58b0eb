import { Card, Select, TextInput } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { failureText } from '../../../common/failures/failureText';
import {
  type FunctionCatalogItem,
  type FunctionStatus,
  functionKeys,
  updateFunctionStatus,
} from '../../api/functions';
import { useSend } from '../../shared/useSend';
import classes from './FunctionCatalog.module.css';
import { FunctionRow } from './FunctionRow';
import { FunctionTable } from './FunctionTable';
import { FUNCTION_STATUS_OPTIONS, findFunctions, functionStatusLabel } from './functionStatus';

export function FunctionCatalog({ items }: { items: readonly FunctionCatalogItem[] }) {
  const queryClient = useQueryClient();
  const [search, setSearch] = useState('');
  const [status, setStatus] = useState<string | null>(null);
  const change = useSend({
    mutationFn: ({ key, to }: { key: string; to: FunctionStatus }) => updateFunctionStatus(key, to),
    onSuccess() {
      void queryClient.invalidateQueries({ queryKey: functionKeys.all });
      notifications.show({ color: 'green', message: 'Status updated' });
    },
    onError: (error) => notifications.show({ color: 'red', message: failureText(error) }),
  });
  const found = findFunctions(items, search, status);
  return (
    <Card>
      <div className={classes.filters}>
        <TextInput
          type="search"
          aria-label="Search"
          placeholder="Search"
          leftSection={<IconSearch size={18} stroke={1.6} />}
          value={search}
          onChange={(event) => setSearch(event.currentTarget.value)}
        />
        <Select
          aria-label="Status"
          placeholder="Status"
          clearable
          data={FUNCTION_STATUS_OPTIONS.map(({ value }) => ({ value, label: functionStatusLabel(value) }))}
          value={status}
          onChange={setStatus}
        />
      </div>
      <FunctionTable
        empty="No feature rows match the current filters."
        columns={[
          ['Feature', '30%'],
          ['Key', '30%'],
          ['Status', '26%'],
          ['Updated', '14%'],
        ]}
        rows={found.map((item) => (
          <FunctionRow
            key={item.feature_key}
            item={item}
            disabled={change.isPending}
            onStatus={(to) => change.mutate({ key: item.feature_key, to })}
          />
        ))}
      />
    </Card>
  );
}
