import { Badge, Button, Select } from '@mantine/core';
import { useFocusReturn } from '@mantine/hooks';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { copyToClipboard } from '../../../../common/office/copyToClipboard';
import { DataTable } from '../../../../common/office/table/DataTable';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type StoreConnection, storeChanges } from '../../../api/settings/storeConnections';
import type { useOutcome } from '../shared/Outcome';
import classes from '../shared/RowActions.module.css';
import { RenameStoreDialog } from './RenameStoreDialog';

interface StoreTableProps {
  stores: readonly StoreConnection[];
  outcome: ReturnType<typeof useOutcome>;
  onUpdated: (store: StoreConnection) => void;
  onRemoved: () => void;
}

export function StoreTable({ stores, outcome, onUpdated, onRemoved }: StoreTableProps) {
  const { t } = useTranslation();
  const [renamed, setRenamed] = useState<StoreConnection | null>(null);
  const onFailure = outcome.fail;
  useFocusReturn({ opened: renamed !== null });
  const effects = {
    onDone(store: StoreConnection) {
      outcome.succeed(t('woo.updatedOk'));
      setRenamed(null);
      onUpdated(store);
    },
    onFailure,
  };
  const update = useChange(storeChanges.update, effects);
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
  const button = {
    size: 'compact-sm',
    variant: 'subtle',
    color: 'gray',
    c: 'inherit',
    disabled: update.isPending || remove.isPending || sync.isPending,
  } as const;
  const copy = async (text: string) => {
    if (await copyToClipboard(text)) showSuccessToast(t('common.copied'));
  };

  return (
    <>
      <DataTable
        minWidth={1040}
        rows={stores}
        emptyText={t('woo.noneConnected')}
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
                {address && (
                  <Button {...button} disabled={false} onClick={() => void copy(address)}>
                    {t('common.copy')}
                  </Button>
                )}
                {token && (
                  <Button
                    {...button}
                    disabled={false}
                    title={t('woo.webhookToken')}
                    onClick={() => void copy(token)}
                  >
                    {t('woo.copyToken')}
                  </Button>
                )}
              </>
            ),
          },
          {
            head: t('woo.actions'),
            pinned: true,
            phone: [5, 'start'],
            cell: (store) => (
              <div className={classes.actions}>
                <Button {...button} onClick={() => setRenamed(store)}>
                  {t('woo.edit')}
                </Button>
                <Button {...button} onClick={() => update.press({ id: store.id, active: !store.active })}>
                  {t(store.active ? 'woo.deactivate' : 'woo.activate')}
                </Button>
                <Button
                  {...button}
                  onClick={() => update.press({ id: store.id, rotate_webhook_secret: true })}
                >
                  {t('woo.rotateWebhook')}
                </Button>
                <Button {...button} loading={sync.isPending} onClick={() => sync.press(store.id)}>
                  {t('woo.syncProducts')}
                </Button>
                <Button {...button} c="red" onClick={() => remove.press(store.id)}>
                  {t('woo.delete')}
                </Button>
              </div>
            ),
          },
        ]}
      />
      {renamed && (
        <RenameStoreDialog
          key={renamed.id}
          store={renamed}
          effects={effects}
          onClose={() => setRenamed(null)}
        />
      )}
    </>
  );
}
