import { Anchor, Badge, Checkbox, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import type { NewUpdateNote } from '../../../api/settings/newUpdates';
import { formatTimestamp } from '../shared/formatTimestamp';

interface UpdateTableProps {
  notes: readonly NewUpdateNote[];
  /** Null if the rows can't be selected. */
  selected: readonly number[] | null;
  onSelect(ids: readonly number[]): void;
}

export function UpdateTable({ notes, selected, onSelect }: UpdateTableProps) {
  const { t, i18n } = useTranslation();
  const code = { size: 'xs', ff: 'monospace', dir: 'ltr' } as const;
  const columns: DataColumn<NewUpdateNote>[] = [
    {
      head: t('newUpdate.fieldTitle'),
      phone: [1, selected ? 'next' : 'start'],
      cell: ({ title, description }) => (
        <>
          <b>{title}</b>
          {description && (
            <Text size="sm" c="dimmed" lineClamp={2}>
              {description}
            </Text>
          )}
        </>
      ),
    },
    {
      head: t('newUpdate.fieldCategory'),
      phone: [1, 'end'],
      cell: ({ category }) => <Badge>{t(`newUpdate.category.${category}`)}</Badge>,
    },
    {
      head: t('newUpdate.fieldFeatureKey'),
      phone: [3, 'start'],
      cell: ({ feature_key: key }) =>
        key ? (
          <Anchor component={Link} to="/settings/function-controller" {...code}>
            {key}
          </Anchor>
        ) : (
          '—'
        ),
    },
    {
      head: t('newUpdate.fieldBuildRef'),
      phone: [2, 'start'],
      cell: ({ build_ref }) => <Text {...code}>{build_ref}</Text>,
    },
    {
      head: t('newUpdate.created'),
      phone: [2, 'end'],
      cell: ({ created_at }) => <bdi>{formatTimestamp(created_at, i18n.language)}</bdi>,
    },
  ];
  const isAll = notes.every(({ id }) => selected?.includes(id));
  const box = (chosen: readonly number[]): DataColumn<NewUpdateNote> => ({
    head: '',
    width: 40,
    phone: [1, 'start'],
    cell: ({ id, title }) => (
      <Checkbox
        aria-label={title}
        checked={chosen.includes(id)}
        onChange={() => onSelect(chosen.includes(id) ? chosen.filter((one) => one !== id) : [...chosen, id])}
      />
    ),
  });
  return (
    <>
      {selected && (
        <Checkbox
          mb="sm"
          label={t('newUpdate.selectAll')}
          checked={isAll}
          onChange={() => onSelect(isAll ? [] : notes.map(({ id }) => id))}
        />
      )}
      <DataTable
        highlightOnHover
        minWidth={760}
        rows={notes}
        columns={selected ? [box(selected), ...columns] : columns}
      />
    </>
  );
}
