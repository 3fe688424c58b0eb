import { Badge, Button, Group, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { SubmitButton } from '../../../../common/office/form/SubmitButton';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import { stockQueries, type Warehouse } from '../../../api/stock/inventory';
import { warehouseChanges } from '../../../api/stock/stockChanges';
import { ShowIfPermitted } from '../../../frame/Gates';
import { useAuthStore } from '../../../frame/session';
import { StockFailure } from '../shared/StockFailure';
import { useInventoryText } from '../shared/useInventoryText';

export function WarehousesTab() {
  const { t } = useTranslation();
  const { warehouseName } = useInventoryText();
  const canAdjust = useAuthStore(({ permissions }) => permissions.has('feature.adjust_stock'));
  const warehouses = useQuery(stockQueries.warehouses());
  const update = useChange(warehouseChanges.update);

  const buttons = ({ id, active, is_default }: Warehouse) => (
    <Group gap="xs" justify="flex-end" wrap="nowrap">
      {active && !is_default && (
        <Button size="xs" disabled={update.isPending} onClick={() => update.press({ id, is_default: true })}>
          {t('inventory.warehouses.makeDefault')}
        </Button>
      )}
      <Button
        size="xs"
        variant="subtle"
        disabled={update.isPending}
        onClick={() => update.press({ id, active: !active })}
      >
        {t(active ? 'inventory.warehouses.deactivate' : 'inventory.warehouses.activate')}
      </Button>
    </Group>
  );

  return (
    <PageCard>
      <Text size="sm" c="dimmed" mb="md">
        {t('inventory.warehouses.hint')}
      </Text>
      <Loaded query={warehouses}>
        {(all) => (
          <DataTable<Warehouse>
            rows={all}
            minWidth={560}
            striped={false}
            empty={t('inventory.warehouses.empty')}
            columns={[
              {
                head: t('inventory.warehouses.code'),
                phone: [1, 'start'],
                cell: ({ code }) => (
                  <Text size="sm" fw={600}>
                    <bdi>{code}</bdi>
                  </Text>
                ),
              },
              {
                head: t('inventory.warehouses.name'),
                phone: [1, 'next'],
                cell: ({ name_bn }) => <bdi>{warehouseName(name_bn)}</bdi>,
              },
              {
                head: t('common.status'),
                phone: [1, 'end'],
                cell: ({ is_default, active }) => (
                  <Group gap="xs">
                    {is_default && <Badge>{t('inventory.warehouses.default')}</Badge>}
                    <Badge color={active ? 'green' : 'gray'}>
                      {t(active ? 'inventory.warehouses.active' : 'inventory.warehouses.inactive')}
                    </Badge>
                  </Group>
                ),
              },
              ...(canAdjust ? [{ head: '', phone: [2, 'end'] as const, cell: buttons }] : []),
            ]}
          />
        )}
      </Loaded>
      <StockFailure error={update.error} />
      <ShowIfPermitted code="feature.adjust_stock">
        <NewWarehouse />
      </ShowIfPermitted>
    </PageCard>
  );
}

const EMPTY_WAREHOUSE = { code: '', name: '' };

function NewWarehouse() {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: EMPTY_WAREHOUSE,
    change: warehouseChanges.create,
    // Despite its name, `name_bn` takes any language.
    input: (_, { code, name }) => ({ code: code.trim(), name_bn: name.trim() }),
    keepForNext: [],
  });
  const { errorText } = useInventoryText();
  const isIncomplete = Object.values(form.values).some((text) => !text.trim());

  return (
    <FormFrame isBare form={form} isIncomplete={isIncomplete} reasonOf={errorText}>
      <Group align="end" mt="md" gap="sm">
        <TextInput w={110} dir="auto" label={t('inventory.warehouses.code')} {...form.field('code')} />
        <TextInput
          flex="1 1 160px"
          maw={320}
          dir="auto"
          label={t('inventory.warehouses.name')}
          {...form.field('name')}
        />
        <SubmitButton>{t('inventory.warehouses.add')}</SubmitButton>
      </Group>
      <StockFailure error={form.error} />
    </FormFrame>
  );
}
