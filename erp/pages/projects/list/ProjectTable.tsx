import { Text, UnstyledButton } from '@mantine/core';
import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import type { Project } from '../../../api/books/projects';
import { useTranslation } from '../../../frame/useTranslation';
import { MoneyText } from '../../../shared/MoneyText';
import { NamedButton } from '../../../shared/NamedButton';
import { StatusBadge } from '../../../shared/StatusBadge';
import { projectStatusLabel } from '../shared/projectText';

interface ProjectTableProps {
  projects: readonly Project[];
  selectedId: number | null;
  onSelect(id: number | null): void;
  /** Undefined without the permission to edit. */
  onEdit: ((project: Project) => void) | undefined;
}

/** Clicking a row shows the project's details below. Clicking it again hides them. */
export function ProjectTable({ projects, selectedId, onSelect, onEdit }: ProjectTableProps) {
  const { t } = useTranslation();
  const columns: DataColumn<Project>[] = [
    {
      head: t('common.field.name'),
      phone: [1, 'start'],
      cell: ({ id, name, note }) => (
        <div>
          {/* For keyboard users. The row handles the click. */}
          <UnstyledButton fw={600} fz="sm" aria-pressed={id === selectedId}>
            <bdi>{name}</bdi>
          </UnstyledButton>
          {note && (
            <Text size="xs" c="dimmed" dir="auto">
              {note}
            </Text>
          )}
        </div>
      ),
    },
    {
      head: t('common.field.status'),
      phone: [1, 'end'],
      cell: ({ status }) => <StatusBadge status={status} label={projectStatusLabel(status)} />,
    },
    {
      head: t('projects.list.estimatedTotalCost'),
      phone: [2, 'start', 'named'],
      end: true,
      cell: ({ estimated_total_cost: cost }) => (cost ? <MoneyText value={cost} /> : '—'),
    },
    {
      head: t('projects.list.contractValue'),
      phone: [3, 'start', 'named'],
      end: true,
      cell: ({ contract_value: value }) => (value ? <MoneyText value={value} /> : '—'),
    },
    {
      head: t('common.field.actions'),
      phone: [2, 'end'],
      end: true,
      pinned: true,
      cell: (project) =>
        onEdit && (
          <NamedButton
            about={project.name}
            onClick={(event) => {
              event.stopPropagation();
              onEdit(project);
            }}
          >
            {t('common.actions.edit')}
          </NamedButton>
        ),
    },
  ];
  return (
    <DataTable
      minWidth={720}
      highlightOnHover
      // Padding for the background colour of the selected row.
      __vars={{ '--office-block-edge': '12px' }}
      columns={columns}
      rows={projects}
      rowProps={({ id }) => ({
        onClick: () => onSelect(id === selectedId ? null : id),
        style: {
          cursor: 'pointer',
          ...(id === selectedId && { background: 'var(--bv-row-selected)' }),
        },
      })}
    />
  );
}
