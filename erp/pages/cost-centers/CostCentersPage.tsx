import { Button, Stack, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../common/office/calls/Loaded';
import { Ltr } from '../../../common/office/Ltr';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { DataTable } from '../../../common/office/table/DataTable';
import { showSuccessToast } from '../../../common/office/toasts';
import { budgetQueries, costCenterChanges } from '../../api/treasury/budgets';
import { useTranslation } from '../../frame/useTranslation';
import { ActiveBadge } from '../../shared/ActiveBadge';
import { EmptyState } from '../../shared/EmptyState';
import { MainActions } from '../../shared/MainActions';
import { NamedButton } from '../../shared/NamedButton';
import { useRowChange } from '../../shared/useRowChange';
import { AllocateDialog } from './AllocateDialog';
import { NewCostCenter } from './NewCostCenter';

export default function CostCentersPage() {
  const { t } = useTranslation();
  const centers = useQuery(budgetQueries.costCenters());
  const [isNewOpen, create] = useDisclosure();
  const [isAllocateOpen, allocate] = useDisclosure();
  const update = useRowChange(costCenterChanges.updateCostCenter, {
    onDone: () => showSuccessToast(t('cst.notifications.updated')),
  });

  return (
    <Stack>
      <PageHead title={t('cst.page.title')} note={t('cst.page.description')}>
        <MainActions>
          <Button onClick={allocate.open}>{t('cst.buttons.allocate')}</Button>
          <Button variant="filled" leftSection={<IconPlus size={16} stroke={1.6} />} onClick={create.open}>
            {t('cst.buttons.create')}
          </Button>
        </MainActions>
      </PageHead>
      <PageCard>
        <Loaded query={centers} failedTitle={t('cst.errorTitle')}>
          {(rows) =>
            rows.length === 0 ? (
              <EmptyState title={t('cst.emptyTitle')}>{t('cst.emptyDescription')}</EmptyState>
            ) : (
              <>
                <Text size="sm" c="dimmed" mb="xs">
                  <bdi>{t('cst.count', { count: rows.length })}</bdi>
                </Text>
                <DataTable
                  minWidth={520}
                  rows={rows}
                  columns={[
                    {
                      head: t('common.field.code'),
                      phone: [2, 'start'],
                      cell: ({ code }) => <Ltr>{code}</Ltr>,
                    },
                    {
                      head: t('common.field.name'),
                      phone: [1, 'start'],
                      cell: ({ name }) => (
                        <Text fw={600} size="sm">
                          <bdi>{name}</bdi>
                        </Text>
                      ),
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
                      cell: ({ id, name, active }) => (
                        <NamedButton
                          about={name}
                          loading={update.shown?.id === id}
                          disabled={update.isPending}
                          onClick={() => update.press({ id, active: !active })}
                        >
                          {t(active ? 'common.actions.deactivate' : 'common.actions.activate')}
                        </NamedButton>
                      ),
                    },
                  ]}
                />
              </>
            )
          }
        </Loaded>
      </PageCard>
      <NewCostCenter opened={isNewOpen} onClose={create.close} />
      <AllocateDialog centers={centers} opened={isAllocateOpen} onClose={allocate.close} />
    </Stack>
  );
}
