import { Group, Text, UnstyledButton } from '@mantine/core';
import IconX from '@tabler/icons-react/icons/IconX';
import { useQuery } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
import { useLocation } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import type { ListAddress } from '../../../../common/office/table/useListAddress';
import { toastFailure } from '../../../../common/office/toasts';
import { ENTRY_LIST_SCREEN, entryChanges, entryQueries } from '../../../api/books/entries';
import { useTranslation } from '../../../frame/useTranslation';
import { type EntryView, savedView } from './listFilter';
import classes from './SavedFilters.module.css';

/** The user's saved filters. The default one is applied once, if the page was opened without a filter. */
export function SavedFilters({ address }: { address: ListAddress<EntryView> }) {
  const { t } = useTranslation();
  const { data: filters, error, refetch } = useQuery(entryQueries.savedFilters(ENTRY_LIST_SCREEN));
  const { search, state } = useLocation();
  // The list stores a state in its history entries, so that Back and a reload restore it.
  const isSettled = useRef(search !== '' || state !== null);
  const remove = useChange(entryChanges.deleteSavedFilter, {
    onFailure: toastFailure,
  });

  useEffect(() => {
    if (isSettled.current || !filters?.length) return;
    isSettled.current = true;
    const defaultFilter = filters.find(({ is_default }) => is_default);
    if (defaultFilter && !address.isFiltered) address.set(savedView(defaultFilter.params));
  }, [filters, address]);

  if (!filters && error) return <FailureAlert error={error} onRetry={refetch} />;
  if (!filters?.length) return null;
  return (
    <Group gap="xs">
      <Text c="dimmed">{t('entries.list.savedLabel')}</Text>
      {filters.map(({ id, name, is_default, params }) => (
        <span key={id} className={classes.filter} data-default={is_default || undefined}>
          <UnstyledButton dir="auto" onClick={() => address.set(savedView(params))}>
            {name}
          </UnstyledButton>
          <UnstyledButton
            aria-label={`${t('entries.list.deleteFilterAria')}: ${name}`}
            onClick={() => remove.press(id)}
          >
            <IconX size={14} stroke={1.6} />
          </UnstyledButton>
        </span>
      ))}
    </Group>
  );
}
