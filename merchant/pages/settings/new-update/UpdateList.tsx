import { Button, Center, Group, SegmentedControl, Stack, Text, TextInput } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import type { UseQueryResult } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import type { NewUpdateNote, NewUpdateState } from '../../../api/settings/newUpdates';
import { AddUpdateDialog } from './AddUpdateDialog';
import { PublishDialog } from './PublishDialog';
import { UpdateTable } from './UpdateTable';

interface UpdateListProps {
  tab: NewUpdateState;
  onTab(tab: NewUpdateState): void;
  updates: UseQueryResult<{ items: NewUpdateNote[] }>;
  promotes: boolean;
}

const isMatch = (query: string) => (note: NewUpdateNote) =>
  [note.title, note.description, note.feature_key, note.build_ref].some((text) =>
    text?.toLowerCase().includes(query),
  );

export function UpdateList({ tab, onTab, updates, promotes }: UpdateListProps) {
  const { t } = useTranslation();
  const [search, setSearch] = useState('');
  const [checkedIds, setCheckedIds] = useState<readonly number[]>([]);
  const [isAdding, addDialog] = useDisclosure();
  const [isPublishing, publishDialog] = useDisclosure();
  const query = search.trim().toLowerCase();
  const isPending = tab === 'pending';
  // Another founder may have published some of them meanwhile.
  const selected = checkedIds.filter((id) => updates.data?.items.some((note) => note.id === id));

  function openTab(next: NewUpdateState) {
    setCheckedIds([]);
    onTab(next);
  }

  return (
    <>
      <Group justify="space-between">
        <SegmentedControl
          data={[
            { value: 'pending', label: t('newUpdate.tabPending') },
            { value: 'finished', label: t('newUpdate.tabFinished') },
          ]}
          value={tab}
          onChange={(value) => openTab(value as NewUpdateState)}
        />
        <Group gap="xs">
          <Button onClick={addDialog.open}>{t('newUpdate.add')}</Button>
          {isPending && (
            <Button
              variant="filled"
              color="teal"
              disabled={selected.length === 0}
              onClick={publishDialog.open}
            >
              {t('newUpdate.publishSelected', { count: selected.length })}
            </Button>
          )}
        </Group>
      </Group>
      <PageCard>
        <TextInput
          mb="sm"
          maw={480}
          aria-label={t('newUpdate.searchPlaceholder')}
          placeholder={t('newUpdate.searchPlaceholder')}
          leftSection={<IconSearch size={16} stroke={1.6} />}
          value={search}
          onChange={(event) => setSearch(event.currentTarget.value)}
        />
        <Loaded query={updates} failedTitle={t('newUpdate.loadError')}>
          {({ items }) => {
            const shown = items.filter(isMatch(query));
            return shown.length > 0 ? (
              <UpdateTable notes={shown} selected={isPending ? selected : null} onSelect={setCheckedIds} />
            ) : (
              <Center p="xl">
                <Stack align="center">
                  <Text c="dimmed">
                    {t(
                      !isPending
                        ? 'newUpdate.emptyFinished'
                        : query
                          ? 'newUpdate.emptySearch'
                          : 'newUpdate.emptyPending',
                    )}
                  </Text>
                  {isPending && !query && <Button onClick={addDialog.open}>{t('newUpdate.add')}</Button>}
                </Stack>
              </Center>
            );
          }}
        </Loaded>
      </PageCard>
      <AddUpdateDialog opened={isAdding} onClose={addDialog.close} onAdded={() => openTab('pending')} />
      <PublishDialog
        opened={isPublishing}
        onClose={publishDialog.close}
        ids={selected}
        promotes={promotes}
        onPublished={() => setCheckedIds([])}
      />
    </>
  );
}
