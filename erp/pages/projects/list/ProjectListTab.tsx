import { Button, Select, Stack, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { useDialogFor } from '../../../../common/office/useDialogFor';
import { type Project, type ProjectStatus, projectQueries } from '../../../api/books/projects';
import type { DateRange } from '../../../api/company';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { MainActions } from '../../../shared/MainActions';
import { NoPermissionNotice } from '../../../shared/NoPermissionNotice';
import { useManageAllowed } from '../../../shared/useManageAllowed';
import { PROJECT_STATUSES, projectStatusLabel } from '../shared/projectText';
import { ProjectDetailPanel } from './ProjectDetailPanel';
import { EditProject, NewProject } from './ProjectDialogs';
import { ProjectTable } from './ProjectTable';

interface ProjectListTabProps {
  selectedId: number | null;
  onSelect(id: number | null): void;
  range: DateRange;
  onRange(range: DateRange): void;
}

export function ProjectListTab({ selectedId, onSelect, range, onRange }: ProjectListTabProps) {
  const { t } = useTranslation();
  const [status, setStatus] = useState<ProjectStatus | 'all'>('all');
  const projects = useQuery({
    ...projectQueries.list(status === 'all' ? undefined : status),
    placeholderData: keepPreviousData,
  });
  const manage = useManageAllowed();
  const [isCreating, creating] = useDisclosure();
  const editing = useDialogFor<Project>(projects.data);
  const selected = projects.isPlaceholderData
    ? undefined
    : projects.data?.find((project) => project.id === selectedId);
  const newButton = (variant: 'filled' | 'default') =>
    manage.allowed && (
      <Button variant={variant} leftSection={<IconPlus size={16} stroke={1.6} />} onClick={creating.open}>
        {t('projects.list.newButton')}
      </Button>
    );

  return (
    <Stack>
      {!manage.allowed && (
        <NoPermissionNotice title={t('projects.managementDisabledTitle')}>
          {t('projects.managementDisabledDescription')}
        </NoPermissionNotice>
      )}
      <PageCard title={t('projects.title')} end=<MainActions>{newButton('filled')}</MainActions>>
        <Select
          maw={220}
          mb="md"
          allowDeselect={false}
          label={t('common.field.status')}
          data={[
            { value: 'all', label: t('projects.list.statusAll') },
            ...PROJECT_STATUSES.map((value) => ({ value, label: projectStatusLabel(value) })),
          ]}
          value={status}
          onChange={(next) => setStatus(next ?? 'all')}
        />
        <Loaded query={projects} failedTitle={t('projects.list.errorTitle')}>
          {(rows) =>
            rows.length === 0 ? (
              <EmptyState
                title={t(status === 'all' ? 'projects.list.emptyTitle' : 'projects.list.emptyFilterTitle')}
              >
                <Text size="sm" mb="sm">
                  {t('projects.list.emptyDescription')}
                </Text>
                {newButton('default')}
              </EmptyState>
            ) : (
              <ProjectTable
                projects={rows}
                selectedId={selectedId}
                onSelect={onSelect}
                onEdit={manage.allowed ? editing.open : undefined}
              />
            )
          }
        </Loaded>
      </PageCard>
      {selected && (
        <ProjectDetailPanel key={selected.id} project={selected} range={range} onRange={onRange} />
      )}
      <NewProject opened={isCreating} onClose={creating.close} onFailure={manage.noteFailure} />
      {editing.row && (
        <EditProject
          key={editing.key}
          project={editing.row}
          opened={editing.opened}
          onClose={editing.onClose}
          onFailure={manage.noteFailure}
        />
      )}
    </Stack>
  );
}
