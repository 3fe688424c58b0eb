import { Button, ColorSwatch, Group, Switch } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { Ltr } from '../../../../common/office/Ltr';
import { DataTable } from '../../../../common/office/table/DataTable';
import { toastFailure } from '../../../../common/office/toasts';
import { type ContactSubStatus, subStatusChanges } from '../../../api/sales/contacts';

interface SubStatusTableProps {
  statuses: readonly ContactSubStatus[];
  onEdit: (status: ContactSubStatus) => void;
}

export function SubStatusTable({ statuses, onEdit }: SubStatusTableProps) {
  const { t } = useTranslation();
  return (
    <DataTable
      minWidth={560}
      striped={false}
      rows={statuses}
      columns={[
        {
          head: t('contacts.subStatus'),
          phone: [1, 'start'],
          cell: ({ label_bn, color }) => <b style={{ color: readableColor(color) }}>{label_bn}</b>,
        },
        {
          head: t('contacts.subStatusCode'),
          phone: [2, 'start'],
          cell: ({ code }) => <Ltr>{code}</Ltr>,
        },
        {
          head: t('contacts.subStatusColor'),
          cell: ({ color }) => <ColorSwatch color={color} size={24} radius="sm" withShadow={false} />,
        },
        {
          head: t('common.active'),
          phone: [1, 'end'],
          cell: (status) => <ActiveSwitch status={status} />,
        },
        {
          head: t('common.actions'),
          phone: [2, 'end'],
          cell: (status) => (
            <Group gap="xs" wrap="nowrap">
              <Button size="xs" onClick={() => onEdit(status)}>
                {t('common.edit')}
              </Button>
              {!status.is_system && <DeleteButton id={status.id} />}
            </Group>
          ),
        },
      ]}
    />
  );
}

/** Mixes the stage's colour with the text colour, so that it is readable in both themes. */
const readableColor = (color: string) => `color-mix(in srgb, ${color} 50%, var(--crm-text))`;

function ActiveSwitch({ status: { id, active, is_system, label_bn } }: { status: ContactSubStatus }) {
  const { t } = useTranslation();
  const { press, shown } = useChange(subStatusChanges.setActive, { onFailure: toastFailure });
  return (
    <Switch
      aria-label={`${t('common.active')}: ${label_bn}`}
      disabled={is_system}
      // The default grey of disabled switches would look like off.
      styles={
        is_system && active ? { track: { background: 'var(--mantine-primary-color-light-hover)' } } : {}
      }
      checked={shown?.active ?? active}
      onChange={() => press({ id, active: !active })}
    />
  );
}

function DeleteButton({ id }: { id: number }) {
  const { t } = useTranslation();
  const { press, isPending } = useChange(subStatusChanges.remove, { onFailure: toastFailure });
  return (
    <Button size="xs" variant="light" color="red" loading={isPending} onClick={() => press({ id })}>
      {t('common.delete')}
    </Button>
  );
}
