/*
 * Shows functions in a table that can be searched and filtered by status, and lets the reader
 * change a function's status. The caller supplies the items; the search text and the chosen status
 * are local state and narrow the list while rendering. A row passes a new status to onStatus,
 * which starts the mutation that all rows share. Its success invalidates the function queries
 * instead of editing the items here.
 */
import { Card, Center, Loader, Select, Table, Text, TextInput } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useMutation, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import {
  type FunctionCatalogItem,
  type FunctionStatus,
  functionKeys,
  updateFunctionStatus,
} from '../api/functions';
import { errorText } from '../frame/errorText';
import classes from './FunctionCatalog.module.css';
import { FunctionRow } from './FunctionRow';
import { FUNCTION_STATUS_OPTIONS, findFunctions, functionStatusLabel } from './functionStatus';

interface FunctionCatalogProps {
  items: readonly FunctionCatalogItem[];
  /**
   * Hides the "no match" text while true; rows that are already there stay visible below the
   * loader.
   */
  loading: boolean;
}

export function FunctionCatalog({ items, loading }: FunctionCatalogProps) {
  const queryClient = useQueryClient();
  const [search, setSearch] = useState('');
  // Null means that no status is chosen; clearing the Select sets it back to null.
  const [status, setStatus] = useState<string | null>(null);
  // Because there is one mutation for the whole table, isPending passes disabled to all rows while
  // one change is running, not just to the row concerned.
  const change = useMutation({
    mutationFn: ({ key, to }: { key: string; to: FunctionStatus }) => updateFunctionStatus(key, to),
    onSuccess() {
      // Not awaited, so the message appears and the rows are enabled again without waiting for the
      // refetch.
      void queryClient.invalidateQueries({ queryKey: functionKeys.all });
      notifications.show({ color: 'green', message: 'Status updated' });
    },
    onError: (error) => notifications.show({ color: 'red', message: errorText(error) }),
  });
  // Derived on each render instead of being stored, so it follows new items as well as new
  // filters.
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
      {loading && (
        <Center py="md">
          <Loader size="sm" />
        </Center>
      )}
      {!loading && found.length === 0 && (
        <Text size="sm" c="dimmed">
          No feature rows match the current filters.
        </Text>
      )}
      {found.length > 0 && (
        <Table.ScrollContainer minWidth={640} type="native">
          <Table striped highlightOnHover layout="fixed">
            <Table.Thead>
              <Table.Tr>
                <Table.Th w="30%">Feature</Table.Th>
                <Table.Th w="30%">Key</Table.Th>
                <Table.Th w="26%">Status</Table.Th>
                <Table.Th w="14%">Updated</Table.Th>
              </Table.Tr>
            </Table.Thead>
            <Table.Tbody>
              {found.map((item) => (
                <FunctionRow
                  key={item.feature_key}
                  item={item}
                  disabled={change.isPending}
                  onStatus={(to) => change.mutate({ key: item.feature_key, to })}
                />
              ))}
            </Table.Tbody>
          </Table>
        </Table.ScrollContainer>
      )}
    </Card>
  );
}
