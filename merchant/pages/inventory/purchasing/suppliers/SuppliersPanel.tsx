import { Button, Card, Group, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useChange } from '../../../../../common/office/calls/useChange';
import { FormFrame } from '../../../../../common/office/form/FormFrame';
import { SubmitButton } from '../../../../../common/office/form/SubmitButton';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { Ltr } from '../../../../../common/office/Ltr';
import { DataTable } from '../../../../../common/office/table/DataTable';
import { ListMessage } from '../../../../../common/office/table/ListMessage';
import { purchasingQueries, type Supplier, supplierChanges } from '../../../../api/stock/purchasing';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { useAuthStore } from '../../../../frame/session';
import { StockFailure } from '../../shared/StockFailure';
import { useInventoryText } from '../../shared/useInventoryText';
import classes from '../purchasing.module.css';

/** List of suppliers. Inactive ones are kept for their bills. */
export function SuppliersPanel() {
  const { t } = useTranslation();
  const canBuy = useAuthStore(({ permissions }) => permissions.has('feature.purchase'));
  const suppliers = useQuery(purchasingQueries.suppliers());
  const update = useChange(supplierChanges.update);

  const button = ({ id, active }: Supplier) => (
    <Button
      size="xs"
      variant="subtle"
      className={classes.plain}
      loading={update.shown?.id === id}
      disabled={update.isPending}
      onClick={() => update.press({ id, active: !active })}
    >
      {t(active ? 'inventory.purchasing.deactivate' : 'inventory.purchasing.activate')}
    </Button>
  );

  return (
    <Card padding={0} className={classes.list} maw={820}>
      <div data-rows>
        <Loaded query={suppliers}>
          {(all) => (
            <DataTable<Supplier>
              empty={<ListMessage kind="empty" text={t('inventory.purchasing.noSuppliers')} />}
              rows={all}
              minWidth={320}
              striped={false}
              columns={[
                {
                  head: t('inventory.purchasing.name'),
                  cell: ({ name, active }) => (
                    <>
                      <bdi className={classes.name}>{name}</bdi>
                      {!active && (
                        <Text span size="xs" c="dimmed">
                          {' '}
                          ({t('inventory.purchasing.inactive')})
                        </Text>
                      )}
                    </>
                  ),
                },
                {
                  head: t('inventory.purchasing.phone'),
                  cell: ({ phone }) => (phone ? <Ltr>{phone}</Ltr> : '—'),
                },
                ...(canBuy ? [{ head: '', end: true, cell: button }] : []),
              ]}
            />
          )}
        </Loaded>
      </div>
      <StockFailure error={update.error} />
      <ShowIfPermitted code="feature.purchase">
        <NewSupplier />
      </ShowIfPermitted>
    </Card>
  );
}

const EMPTY_SUPPLIER = { name: '', phone: '' };

function NewSupplier() {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: EMPTY_SUPPLIER,
    change: supplierChanges.create,
    input: (_, { name, phone }) => ({ name: name.trim(), phone: phone.trim() || null }),
    keepForNext: [],
  });
  const { errorText } = useInventoryText();
  const isIncomplete = !form.values.name.trim();

  return (
    <div className={classes.add}>
      <FormFrame isBare form={form} isIncomplete={isIncomplete} reasonOf={errorText}>
        <Group align="end" gap="sm">
          <TextInput
            flex="1 1 200px"
            dir="auto"
            label={t('inventory.purchasing.name')}
            {...form.field('name')}
          />
          <TextInput
            flex="1 1 140px"
            type="tel"
            dir="ltr"
            label={t('inventory.purchasing.phone')}
            {...form.field('phone')}
          />
          <SubmitButton>{t('inventory.purchasing.addSupplier')}</SubmitButton>
        </Group>
        <StockFailure error={form.error} />
      </FormFrame>
    </div>
  );
}
