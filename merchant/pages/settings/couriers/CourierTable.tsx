import { Badge, Text } from '@mantine/core';
import IconStarFilled from '@tabler/icons-react/icons/IconStarFilled';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { DataTable } from '../../../../common/office/table/DataTable';
import { useDialogFor } from '../../../../common/office/useDialogFor';
import {
  type CourierAdapter,
  type CourierConnection,
  courierChanges,
  shipmentQueries,
} from '../../../api/orders/shipments';
import { CopyButton } from '../shared/CopyButton';
import type { Outcome } from '../shared/Outcome';
import classes from '../shared/RowActions.module.css';
import { CourierActions } from './CourierActions';
import { EditCourierDialog } from './EditCourierDialog';

interface CourierTableProps {
  couriers: readonly CourierConnection[];
  adapters: readonly CourierAdapter[];
  withInactive: boolean;
  outcome: Outcome;
  onUpdated: (connection: CourierConnection) => void;
}

export function CourierTable(props: CourierTableProps) {
  const { couriers, adapters, withInactive, outcome, onUpdated } = props;
  const { t } = useTranslation();
  const editDialog = useDialogFor<CourierConnection>();
  function updated(connection: CourierConnection) {
    outcome.succeed(t('couriers.updatedOk'));
    editDialog.onClose();
    onUpdated(connection);
  }
  const update = useChange(courierChanges.update, { onDone: updated, onFailure: outcome.fail });
  const remove = useChange(courierChanges.remove, {
    onDone: () => outcome.succeed(t('couriers.deletedOk')),
    onFailure: outcome.fail,
  });
  const adapterOf = ({ adapter_code: code }: CourierConnection) =>
    adapters.find((adapter) => adapter.adapter_code === code);

  if (couriers.length === 0) return <NoCouriers withInactive={withInactive} />;
  return (
    <>
      <DataTable
        minWidth={930}
        rows={couriers}
        columns={[
          {
            head: t('couriers.displayName'),
            phone: [1, 'start'],
            cell: ({ display_name, is_preferred }) => (
              <b>
                <bdi>{display_name}</bdi>{' '}
                {is_preferred && (
                  <IconStarFilled size={14} color="#ffb02e" aria-label={t('couriers.preferred')} />
                )}
              </b>
            ),
          },
          {
            head: t('couriers.adapter'),
            phone: [2, 'start'],
            cell: (courier) => adapterOf(courier)?.display_name ?? courier.adapter_code,
          },
          {
            head: t('couriers.status'),
            phone: [1, 'end'],
            cell: ({ active }) => (
              <Badge miw="max-content" color={active ? 'teal' : 'gray'}>
                {t(active ? 'couriers.active' : 'couriers.inactive')}
              </Badge>
            ),
          },
          {
            head: t('couriers.webhookUrl'),
            phone: [3, 'start'],
            cell: ({ webhook_url: address }) =>
              address ? (
                <span className={classes.address} dir="ltr">
                  {address} <CopyButton variant="icon" text={address} />
                </span>
              ) : (
                '—'
              ),
          },
          {
            head: t('couriers.actions'),
            end: true,
            pinned: true,
            phone: [4, 'start'],
            cell: (courier) => (
              <CourierActions
                courier={courier}
                update={update}
                remove={remove}
                onEdit={() => editDialog.open(courier)}
              />
            ),
          },
        ]}
      />
      {editDialog.opened && (
        <EditCourierDialog
          courier={editDialog.row}
          fields={adapterOf(editDialog.row)?.credential_fields ?? []}
          onSaved={updated}
          onClose={editDialog.onClose}
        />
      )}
    </>
  );
}

/** Mentions inactive connections if there are only hidden ones. */
function NoCouriers({ withInactive }: { withInactive: boolean }) {
  const { t } = useTranslation();
  const { data } = useQuery({ ...shipmentQueries.couriers(true), enabled: !withInactive });
  const isHidden = !withInactive && (data?.length ?? 0) > 0;
  return <Text c="dimmed">{t(isHidden ? 'couriers.inactiveHiddenHint' : 'couriers.noneConnected')}</Text>;
}
