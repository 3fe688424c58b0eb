import { Badge, Button, Group, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import { useDialogFor } from '../../../../common/office/useDialogFor';
import { type FiscalPosition, taxQueries } from '../../../api/treasury/tax';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { MainActions } from '../../../shared/MainActions';
import { FiscalPositionDialog } from './FiscalPositionDialog';

/** Fiscal positions replace tax codes and accounts in special cases, such as exports. */
export function FiscalPositionsTab() {
  const { t } = useTranslation();
  const positions = useQuery(taxQueries.fiscalPositions());
  const editing = useDialogFor<FiscalPosition | 'new'>(positions.data);

  const columns: DataColumn<FiscalPosition>[] = [
    {
      head: t('common.field.code'),
      phone: [1, 'start'],
      cell: ({ code }) => (
        <Text fw={600} size="sm">
          <Ltr>{code}</Ltr>
        </Text>
      ),
    },
    { head: t('common.field.name'), phone: [1, 'next'], cell: ({ name }) => <bdi>{name}</bdi> },
    {
      head: t('tax.fiscalPositions.table.region'),
      phone: [2, 'start'],
      cell: ({ region_tag }) => (
        <Text size="sm" c="dimmed">
          {region_tag ?? '—'}
        </Text>
      ),
    },
    {
      head: t('tax.fiscalPositions.table.taxRemaps'),
      phone: [3, 'start', 'named'],
      cell: ({ tax_maps }) => <Badge color="blue">{tax_maps.length}</Badge>,
    },
    {
      head: t('tax.fiscalPositions.table.accountRemaps'),
      phone: [3, 'next', 'named'],
      cell: ({ account_maps }) => <Badge color="blue">{account_maps.length}</Badge>,
    },
    {
      head: t('common.field.actions'),
      phone: [1, 'end'],
      end: true,
      pinned: true,
      cell: (position) => (
        <Button
          size="xs"
          aria-label={t('tax.fiscalPositions.editTitle', { code: position.code })}
          onClick={() => editing.open(position)}
        >
          {t('common.actions.edit')}
        </Button>
      ),
    },
  ];

  return (
    <PageCard>
      <Group justify="space-between" mb="md">
        <Text size="sm" c="dimmed">
          {t('tax.fiscalPositions.description')}
        </Text>
        <MainActions>
          <Button variant="filled" onClick={() => editing.open('new')}>
            {t('tax.fiscalPositions.newButton')}
          </Button>
        </MainActions>
      </Group>
      <Loaded query={positions} failedTitle={t('tax.fiscalPositions.errorTitle')}>
        {(rows) => (
          <DataTable
            empty={
              <EmptyState title={t('tax.fiscalPositions.emptyTitle')}>
                {t('tax.fiscalPositions.emptyDescription')}
              </EmptyState>
            }
            minWidth={640}
            columns={columns}
            rows={rows}
          />
        )}
      </Loaded>
      {editing.row && (
        <FiscalPositionDialog
          key={editing.key}
          position={editing.row === 'new' ? null : editing.row}
          opened={editing.opened}
          onClose={editing.onClose}
        />
      )}
    </PageCard>
  );
}
