import { Badge, Select } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { DataTable } from '../../../../common/office/table/DataTable';
import { useDialogFor } from '../../../../common/office/useDialogFor';
import { type StoreConnection, storeChanges } from '../../../api/settings/storeConnections';
import { CopyButton } from '../shared/CopyButton';
import type { Outcome } from '../shared/Outcome';
import classes from '../shared/RowActions.module.css';
import { RowButton } from '../shared/RowButton';
import { RenameStoreDialog } from './RenameStoreDialog';

interface StoreTableProps {
  stores: readonly StoreConnection[];
  outcome: Outcome;
  onUpdated: (store: StoreConnection) => void;
  onRemoved: () => void;
}

export function StoreTable({ stores, outcome, onUpdated, onRemoved }: StoreTableProps) {
  const { t } = useTranslation();
  const renameDialog = useDialogFor<StoreConnection>();
  const onFailure = outcome.fail;
  function updated(store: StoreConnection) {
    outcome.succeed(t('woo.updatedOk'));
    renameDialog.onClose();
    onUpdated(store);
  }
  const update = useChange(storeChanges.update, { onDone: updated, onFailure });
  const remove = useChange(storeChanges.remove, {
    onDone() {
      outcome.succeed(t('woo.deletedOk'));
      onRemoved();
    },
    onFailure,
  });
  const sync = useChange(storeChanges.sync, {
    onDone: () => outcome.succeed(t('woo.syncQueued')),
    onFailure,
  });
  const isBusy = update.isPending || remove.isPending || sync.isPending;

  return (
    <>
      <DataTable
        minWidth={900}
        rows={stores}
        empty={t('woo.noneConnected')}
        columns={[
          {
            head: t('woo.displayName'),
            phone: [1, 'start'],
            cell: ({ display_name }) => (
              <b>
                <bdi>{display_name}</bdi>
              </b>
            ),
          },
          {
            head: t('woo.storeUrl'),
            phone: [2, 'start'],
            cell: ({ store_url }) => (
              <span className={classes.address} dir="ltr">
                {store_url}
              </span>
            ),
          },
          {
            head: t('woo.status'),
            phone: [1, 'end'],
            cell: ({ active }) => (
              <Badge miw="max-content" color={active ? 'teal' : 'gray'}>
                {t(active ? 'woo.active' : 'woo.inactive')}
              </Badge>
            ),
          },
          {
            head: t('woo.deliveryMode'),
            phone: [3, 'start', 'named'],
            cell: ({ id, delivery_mode, display_name }) => (
              <Select
                size="xs"
                w={170}
                aria-label={`${t('woo.deliveryMode')}: ${display_name}`}
                allowDeselect={false}
                disabled={update.isPending}
                data={[
                  { value: 'crm_direct', label: t('woo.deliveryModeDirect') },
                  { value: 'wc_order', label: t('woo.deliveryModeWcOrder') },
                ]}
                value={delivery_mode === 'crm_direct' ? 'crm_direct' : 'wc_order'}
                onChange={(mode) => mode && update.press({ id, delivery_mode: mode })}
              />
            ),
          },
          {
            head: t('woo.webhookUrl'),
            phone: [4, 'start', 'named'],
            cell: ({ webhook_url: address, webhook_token: token }) => (
              <>
                <span className={classes.address} dir="ltr">
                  {address || '—'}
                </span>
                {address && <CopyButton variant="quiet" text={address} />}
                {token && (
                  <CopyButton
                    variant="quiet"
                    text={token}
                    label={t('woo.copyToken')}
                    title={t('woo.webhookToken')}
                  />
                )}
              </>
            ),
          },
          {
            head: t('woo.actions'),
            end: true,
            pinned: true,
            phone: [5, 'start'],
            cell: (store) => (
              <div className={classes.actions}>
                <RowButton disabled={isBusy} onClick={() => renameDialog.open(store)}>
                  {t('woo.edit')}
                </RowButton>
                <RowButton
                  disabled={isBusy}
                  onClick={() => update.press({ id: store.id, active: !store.active })}
                >
                  {t(store.active ? 'woo.deactivate' : 'woo.activate')}
                </RowButton>
                <RowButton
                  disabled={isBusy}
                  onClick={() => update.press({ id: store.id, rotate_webhook_secret: true })}
                >
                  {t('woo.rotateWebhook')}
                </RowButton>
                <RowButton disabled={isBusy} loading={sync.isPending} onClick={() => sync.press(store.id)}>
                  {t('woo.syncProducts')}
                </RowButton>
                <RowButton c="red" disabled={isBusy} onClick={() => remove.press(store.id)}>
                  {t('woo.delete')}
                </RowButton>
              </div>
            ),
          },
        ]}
      />
      {renameDialog.opened && (
        <RenameStoreDialog store={renameDialog.row} onSaved={updated} onClose={renameDialog.onClose} />
      )}
    </>
  );
}
