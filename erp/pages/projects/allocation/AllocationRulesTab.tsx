import { Button, Stack, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import { showSuccessToast } from '../../../../common/office/toasts';
import { projectChanges, projectQueries } from '../../../api/books/projects';
import { useTranslation } from '../../../frame/useTranslation';
import { ActiveBadge } from '../../../shared/ActiveBadge';
import { EmptyState } from '../../../shared/EmptyState';
import { MainActions } from '../../../shared/MainActions';
import { NamedButton } from '../../../shared/NamedButton';
import { ScopeNote } from '../../../shared/ScopeNote';
import { StatusBadge } from '../../../shared/StatusBadge';
import { useManageAllowed } from '../../../shared/useManageAllowed';
import { useRowChange } from '../../../shared/useRowChange';
import { allocMethodLabel } from './allocMethodLabel';
import { NewAllocationRule } from './NewAllocationRule';

/** The rules for allocating an expense to projects. They are applied on the page for editing an expense. */
export function AllocationRulesTab() {
  const { t } = useTranslation();
  const rules = useQuery(projectQueries.allocationRules());
  const manage = useManageAllowed();
  const [isCreating, creating] = useDisclosure();
  const retire = useRowChange(projectChanges.updateAllocRule, {
    onDone: () => showSuccessToast(t('projects.allocRules.retired')),
    onFailure: manage.noteFailure,
  });
  const newButton = (variant: 'filled' | 'default') =>
    manage.allowed && (
      <Button variant={variant} leftSection={<IconPlus size={16} stroke={1.6} />} onClick={creating.open}>
        {t('projects.allocRules.newButton')}
      </Button>
    );
  return (
    <Stack>
      <ScopeNote title={t('projects.allocRules.infoTitle')} color="blue">
        {t('projects.allocRules.infoDescription')}
      </ScopeNote>
      <PageCard title={t('projects.allocRules.title')} end=<MainActions>{newButton('filled')}</MainActions>>
        <Loaded query={rules} failedTitle={t('projects.allocRules.errorTitle')}>
          {(rows) => (
            <DataTable
              empty={
                <EmptyState title={t('projects.allocRules.emptyTitle')}>
                  <Text size="sm" mb="sm">
                    {t('projects.allocRules.emptyDescription')}
                  </Text>
                  {newButton('default')}
                </EmptyState>
              }
              minWidth={560}
              rows={rows}
              columns={[
                {
                  head: t('common.field.name'),
                  phone: [1, 'start'],
                  cell: ({ name }) => (
                    <Text fw={600}>
                      <bdi>{name}</bdi>
                    </Text>
                  ),
                },
                {
                  head: t('projects.allocRules.method'),
                  phone: [2, 'start'],
                  cell: ({ method }) => <StatusBadge status={method} label={allocMethodLabel(method)} />,
                },
                {
                  head: t('common.field.status'),
                  phone: [1, 'end'],
                  cell: ({ active }) => <ActiveBadge active={active} />,
                },
                {
                  head: t('common.field.actions'),
                  phone: [2, 'end'],
                  end: true,
                  pinned: true,
                  cell: ({ id, name, active }) =>
                    manage.allowed && (
                      <NamedButton
                        about={name}
                        disabled={!active || retire.isPending}
                        loading={retire.pending?.id === id}
                        onClick={() => retire.press({ id, active: false })}
                      >
                        {t('projects.allocRules.retire')}
                      </NamedButton>
                    ),
                },
              ]}
            />
          )}
        </Loaded>
      </PageCard>
      <NewAllocationRule opened={isCreating} onClose={creating.close} onFailure={manage.noteFailure} />
    </Stack>
  );
}
